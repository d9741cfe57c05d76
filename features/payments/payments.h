// Fines and fees, and the one page on which everything is paid. What other rooms and features may use.
#pragma once

#include <QString>

#include <functional>

class BaseViewController;

void openFines(BaseViewController &from);
void openExamFees(BaseViewController &from);

/// Opens the payment page that the server named, or says that the address is none.
void openPayment(BaseViewController &from, const QString &url);

/// Has the outside payment app say who the user is. It answers a code, or an error's text.
void authoriseIdentity(const QString &info, std::function<void(const QString &code, const QString &error)> done);
