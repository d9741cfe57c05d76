#include "features/exam_booking/exam_booking.h"

#include "features/exam_booking/ATJudgeViewController.h"
#include "features/exam_booking/BookingRoad.h"
#include "features/exam_booking/ExamDetailController.h"
#include "features/exam_booking/ExamManager.h"
#include "features/exam_booking/LearningDrivingCertificationViewController.h"
#include "features/exam_booking/LearningDrvCertManager.h"
#include "features/exam_booking/LearningDrvIDViewController.h"

void enterExamBooking(BaseViewController &from)
{
    ExamManager::shared().getKSYYCityList(from.awaited([&from](const ExamCheckCityListData &cities) {
        const ExamModel booking{.examCityListResultData = cities};
        const auto begin = [&from, booking] { beginBooking(from, booking); };
        if (cities.items.isEmpty())
            begin();
        else
            from.open(make<ATJudgeViewController>(cities.items, begin));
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

void openExamVoucher(BaseViewController &from, const ExamVoucher &voucher)
{
    from.open(make<ExamDetailController>(voucher));
}
