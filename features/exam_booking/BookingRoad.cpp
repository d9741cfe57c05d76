#include "features/exam_booking/BookingRoad.h"

#include "features/exam_booking/ATAUTOSucceedViewController.h"
#include "features/exam_booking/ATCityListViewController.h"
#include "features/exam_booking/ATInfoViewController.h"
#include "features/exam_booking/ExamManager.h"
#include "ui/CljyXzViewController.h"

void beginBooking(BaseViewController &from, const ExamModel &booking)
{
    if (booking.examCityListResultData.ydcityList.isEmpty())
        checkBooking(from, booking);
    else
        from.open(make<ATCityListViewController>(booking));
}

void checkBooking(BaseViewController &from, const ExamModel &booking)
{
    const auto goOn = [&from, booking](const ExamCheckResultData &check) {
        ExamModel checked = booking;
        checked.examCheckResultData = check;
        if (check.direction == u"1")
            openBookingNotice(from, checked);
        else if (check.direction == u"2" || check.direction == u"4")
            from.open(make<ATAUTOSucceedViewController>(checked));
        else
            from.makeToast("未知错误");
    };
    ExamManager::shared().examInitCheck(booking, from.awaited(goOn));
}

void openBookingNotice(BaseViewController &from, const ExamModel &booking)
{
    const auto showDetails = [booking](BaseViewController &notice) {
        const auto show = [&notice, booking](const ExamConfirmResultData &details) {
            ExamModel confirmed = booking;
            confirmed.examConfirmResultData = details;
            notice.open(make<ATInfoViewController>(confirmed));
        };
        ExamManager::shared().examApplyConfirm(booking, notice.awaited(show));
    };
    from.open(make<CljyXzViewController>(BusinessNotice{
        .businessStyle = booking.isYDYY ? BusinessStyle::OutOfTownExamBooking : BusinessStyle::ExamBooking,
        .fzjg = booking.fzjg(),
        .agreed = showDetails}));
}
