#include "features/vehicle_business/CljyCancelViewController.h"

#include "features/vehicle_business/BhCarManager.h"
#include "features/vehicle_business/BookingRows.h"

CljyCancelViewController::CljyCancelViewController(CarCheckoutAppointmentModel booking, const QString &fzjg,
                                                   std::function<void()> cancelled)
    : ConfirmController({.fzjg = fzjg, .placeholder = "请输入验证码"}, "取消预约"), resultModel_(std::move(booking)),
      fzjg_(fzjg), cancelled_(std::move(cancelled))
{
}

std::vector<FormSection> CljyCancelViewController::facts()
{
    const auto status = make<BookingStatusRow>();
    status->setBooking(resultModel_);
    return {{.rows = {status, linesRow(linesOf(resultModel_))}}};
}

void CljyCancelViewController::submit(const QString &code)
{
    const auto cancelled = [this] {
        cancelled_();
        back();
    };
    BhCarManager::shared().carCheckoutCancel(resultModel_.XH, code, fzjg_,
                                             submitted(cancelled, "提交中...", {}, "取消完成"));
}
