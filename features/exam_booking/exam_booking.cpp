#include "features/exam_booking/exam_booking.h"

#include "features/exam_booking/ExamManager.h"
#include "ui/CljyXzViewController.h"
#include "ui/Toast.h"

static void enterLocalBooking(BaseViewController &from)
{
    ExamManager::shared().examInitCheck(from.awaited([&from](const ExamCheckResultData &check) {
        if (check.direction == u"1")
            from.open(make<CljyXzViewController>(
                BusinessNotice{.businessStyle = BusinessStyle::ExamBooking, .fzjg = check.fzjg, .agreed = [](auto &) {
                                   notBuiltYet("ATInfoViewController");
                               }}));
        else if (check.direction == u"2" || check.direction == u"4")
            notBuiltYet("ATAUTOSucceedViewController");
    }));
}

void enterExamBooking(BaseViewController &from)
{
    ExamManager::shared().getKSYYCityList(from.awaited([&from](const ExamCheckCityListData &cities) {
        if (!cities.items.isEmpty())
            notBuiltYet("ATJudgeViewController");
        else if (!cities.ydcityList.isEmpty())
            notBuiltYet("ATCityListViewController");
        else
            enterLocalBooking(from);
    }));
}

void openLearnerPermit(BaseViewController &)
{
    notBuiltYet("LearningDrivingCertificationViewController");
}

void openScannedLearner(BaseViewController &, const QString &kind, const QJsonObject & /*record*/)
{
    notBuiltYet(kind == u"0" ? "LearningDrivingCertificationViewController" : "LearningDrvIDViewController");
}

void openExamVoucher(BaseViewController &, const ExamVoucher &)
{
    notBuiltYet("ExamDetailController");
}
