#include "features/exam_booking/exam_booking.h"

#include "features/exam_booking/ExamManager.h"
#include "features/exam_booking/LearningDrivingCertificationViewController.h"
#include "features/exam_booking/LearningDrvCertManager.h"
#include "features/exam_booking/LearningDrvIDViewController.h"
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

void openLearnerPermit(BaseViewController &from)
{
    LearningDrvCertManager::shared().getLearningDrvCert(from.awaited([&from](const LearningDrvCertData &permit) {
        const auto show = [&from, permit](const QString &code) {
            LearningDrvCertData whole = permit;
            whole.ewm = code;
            from.open(make<LearningDrivingCertificationViewController>(whole, false));
        };
        LearningDrvCertManager::shared().getLearningDrvCertQrCode(from.awaited(show));
    }));
}

bool openScannedLearner(BaseViewController &from, const QString &kind, const QJsonObject &record)
{
    if (record.isEmpty() || (kind != u"0" && kind != u"1"))
        return false;
    if (kind == u"0")
        from.open(make<LearningDrivingCertificationViewController>(fromJson<LearningDrvCertData>(record), true));
    else
        from.open(make<LearningDrvIDViewController>(fromJson<LearningDrvIDResult>(record)));
    return true;
}

void openExamVoucher(BaseViewController &, const ExamVoucher &)
{
    notBuiltYet("ExamDetailController");
}
