// Driving tests: booked, seen, evaluated; the learner's permit. What other rooms and features may use.
#pragma once

#include <QJsonObject>

class BaseViewController;

/// Leads somebody who wants to book to what comes first: an evaluation that is due, the choice of a city, the notice,
/// or the bookings that there are.
void enterExamBooking(BaseViewController &from);

/// The signed-in user's own permit.
void openLearnerPermit(BaseViewController &from);
/// What the code on a permit ("0") or on a learner's sign ("1") stood for, as the server told the scanner. False where
/// it was neither.
bool openScannedLearner(BaseViewController &from, const QString &kind, const QJsonObject &record);

struct ExamVoucher
{
    QString lsh, kskm;          // the booking's serial number and its subject
    QString fzjg, businessType; // as in its FiledApplication
};
void openExamVoucher(BaseViewController &from, const ExamVoucher &voucher);
