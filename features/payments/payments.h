// Fines and fees, and the one page on which everything is paid. What other rooms and features may use.
#pragma once

#include "core/Json.h"

#include <functional>

class BaseViewController;

/// One penalty decision of an order.
struct IllegalOrderHistoryModel
{
    QString cjjgmc; // punishing unit
    QString fkje, znj, wfjfs, wfsj;
    int gxzt = 0; // 1: it can be opened; 2: something went wrong with it
    QString jdsbh;
    int ywlx = 0; // 2 keeps it closed
};
BOOST_DESCRIBE_STRUCT(IllegalOrderHistoryModel, (), (cjjgmc, fkje, znj, wfjfs, wfsj, gxzt, jdsbh, ywlx))

/// An order of the handling of violations or of the payment of fines.
struct IllegalOrderHistoryData
{
    QList<IllegalOrderHistoryModel> details;
    QString ddh;
    int ddzt = -1; // its state
    QString slsj;  // when it was accepted
};
BOOST_DESCRIBE_STRUCT(IllegalOrderHistoryData, (), (details, ddh, ddzt, slsj))

/// The penalty vouchers: orders that the caller has just fetched.
void openVouchers(BaseViewController &from, const QList<IllegalOrderHistoryData> &orders);

void openFines(BaseViewController &from);
void openExamFees(BaseViewController &from);

/// Where violations that were just handled can be paid: the ways to pay are those that the handling's answer offers.
struct Cashier
{
    QString xh, sytmc, icon;
};
BOOST_DESCRIBE_STRUCT(Cashier, (), (xh, sytmc, icon))
struct HandledViolations
{
    QString bdfzjg; // the office that handled them
    QString fkje;   // all their fines, in yuan
    bool needsCode = false;
    QList<Cashier> cashiers;
};
void payHandledViolations(BaseViewController &from, const HandledViolations &handled);
/// Goes on where the payment of such an order was left.
void continuePayment(BaseViewController &from, const QString &ddh);

/// Opens the payment page that the server named, or says that the address is none. When the payment ends, the first
/// screen from the root that waits for one shows again and hears of it. `otherwise` follows where there is no page.
void openPayment(BaseViewController &from, const QString &url, const QString &otherwise = {});

/// Has the outside payment app say who the user is. It answers a code, or an error's text.
void authoriseIdentity(const QString &info, std::function<void(const QString &code, const QString &error)> done);
