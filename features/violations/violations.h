// Violations: looked up, handled online, decided. What other rooms and features may use.
#pragma once

#include "core/BaseServer.h"
#include "ui/LinesRow.h"

class BaseViewController;

/// A violation that counts on the driving licence.
struct DriveLicenseVioResult
{
    QString hphm, wfsj, wfdz, wfms;
    QString fkje, wfjfs;
    QString jkbj; // "0": not paid yet
    QString clsj, cjbj, wfbh;
};
BOOST_DESCRIBE_STRUCT(DriveLicenseVioResult, (), (hphm, wfsj, wfdz, wfms, fkje, wfjfs, jkbj, clsj, cjbj, wfbh))

/// All violations of the signed-in user's licence.
void findLicenceViolations(Answer<QList<DriveLicenseVioResult>> result);

/// Handling begins with the choice of a vehicle; without any bound, with binding one.
void openViolationHandling(BaseViewController &from);

/// The violations of the user's vehicles; of the only one at once.
void openMyViolations(BaseViewController &from);

/// The penalty decision of a handling order.
void openDecision(BaseViewController &from, const QString &ddh, const QString &jdsbh);
/// The row of a decision in any list of orders: its number, and what else the list tells about it. With something to
/// open the number is a link.
std::shared_ptr<TableCell> decisionRow(const QString &jdsbh, const std::vector<CaptionedLine> &more,
                                       const std::function<void()> &open = {});

enum class Outlets { Handling, Bank };
/// Where a violation is handled, or a fine paid, in person. An empty office is the user's own.
void openOutlets(BaseViewController &from, Outlets kind, const QString &fzjg);

/// A violation that is being handled, and then the decision on it.
struct IllegalRecordConfirmModel
{
    QString wfsj, wfdz, wfms;
    QString fkje, wfjfs;
    QString cfdw;  // the punishing unit
    QString jdsbh; // the decision's number, once there is one
};
BOOST_DESCRIBE_STRUCT(IllegalRecordConfirmModel, (), (wfsj, wfdz, wfms, fkje, wfjfs, cfdw, jdsbh))

/// An order to be paid. Only that of a handling has more than its page.
struct IllegalOrderData
{
    QString ddh;
    QString url;  // openPayment() takes it
    QString clsj; // when the violations were handled
    QList<IllegalRecordConfirmModel> list;
};
BOOST_DESCRIBE_STRUCT(IllegalOrderData, (), (ddh, url, clsj, list))

/// Completes the handling that the server has confirmed last, with the SMS code where it takes one, and makes the order
/// for the cashier.
void completeHandling(const QString &code, const QString &bdfzjg, const QString &cashierxh,
                      Answer<IllegalOrderData> result);
void sendHandlingCode(const QString &bdfzjg, Answer<Nothing> result);
