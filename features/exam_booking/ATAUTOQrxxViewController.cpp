#include "features/exam_booking/ATAUTOQrxxViewController.h"

#include "features/exam_booking/ATAUTOSucceedViewController.h"
#include "features/exam_booking/BookingLines.h"
#include "features/exam_booking/ExamManager.h"
#include "platform/NavigationController.h"
#include "ui/Business.h"
#include "ui/FormRows.h"

static ConfirmCode codeFor(const ExamModel &booking)
{
    if (booking.isYDYY)
        return {.functionId = businessOf(BusinessStyle::OutOfTownExamBooking).gnid, .fzjg = booking.fzjg()};
    return {.functionId = businessOf(BusinessStyle::ExamBooking).gnid};
}

ATAUTOQrxxViewController::ATAUTOQrxxViewController(ExamModel booking)
    : ConfirmController(codeFor(booking)), applyTestM_(std::move(booking))
{
    setBackToHome(true);
}

void ATAUTOQrxxViewController::back()
{
    if (isBooked_)
        navigationController()->popToRoot();
    else
        ConfirmController::back();
}

std::vector<FormSection> ATAUTOQrxxViewController::facts()
{
    QList<ExamApplyResult> sessions;
    for (const ExamTable &day : applyTestM_.ykrqAndksccArray)
        for (const ksccData &session : day.grids)
            sessions << ExamApplyResult{day.ksrq, session.ksccMc};
    const ExamConfirmResultData &learner = applyTestM_.examConfirmResultData;
    return {{.rows = {make<ValueRow>("姓名", learner.xm), make<ValueRow>("申请准驾车型", learner.licenceClass()),
                      make<ValueRow>("预约科目", applyTestM_.subject().sysCodeVo.dmsm1),
                      make<ValueRow>("考试场地", applyTestM_.placeName()),
                      linesRow(sessionLines(applyTestM_.yyfs == u"0", sessions))}}};
}

void ATAUTOQrxxViewController::submit(const QString &code)
{
    if (isBooked_)
        return showBookings();
    const auto booked = [this] {
        isBooked_ = true;
        showBookings();
    };
    ExamManager::shared().saveApplyTestStation(applyTestM_, code, submittedOnce(booked, "加载中...", "预约成功"));
}

void ATAUTOQrxxViewController::showBookings()
{
    const auto show = [this](const Reply<ExamCheckResultData> &reply) {
        if (!reply.ok())
            return makeToastOnKeyWindow("预约成功，但未能显示预约结果。" + reply.message);
        ExamModel booking = applyTestM_;
        booking.examCheckResultData = reply.data;
        open(make<ATAUTOSucceedViewController>(booking));
    };
    ExamManager::shared().examInitCheck(applyTestM_, awaited(show));
}
