#include "ui/PhoneCodeButton.h"

#include "ui/BaseViewController.h"
#include "ui/Colors.h"
#include "ui/Toast.h"

namespace {
constexpr int waitingSeconds = 59;
}

PhoneCodeButton::PhoneCodeButton(const QRectF &frame) : Button(frame, "获取验证码")
{
    setCornerRadius(5);
    setTitleColor(midBlackColor(), ControlState::Disabled);
    becomeReady();
}

void PhoneCodeButton::send(BaseViewController &screen, const Request &request, CodeToasts toasts,
                           const QString &activity)
{
    makeToastActivity(*screen.view(), activity);
    const auto self = std::static_pointer_cast<PhoneCodeButton>(shared_from_this());
    request(screen.whileOpen([self, toasts, view = screen.view()](const Reply<Nothing> &reply) {
        hideToastActivity(*view);
        if (!reply.ok() || toasts == CodeToasts::Outcome)
            makeToast(*view, reply.message);
        if (reply.ok())
            self->countDown();
    }));
}

void PhoneCodeButton::countDown()
{
    nextCode_ = Deadline(waitingSeconds);
    setEnabled(false);
    setBackgroundColor(yzmGrayColor());
    setFont(systemFont(10));
    showSeconds();
    countdown_ = Timer::every(1, [this] { nextCode_.secondsLeft() > 0 ? showSeconds() : becomeReady(); });
}

void PhoneCodeButton::showSeconds()
{
    setTitle(QString("重新发送(%1s)").arg(nextCode_.secondsLeft(), 2, 10, QChar('0')), ControlState::Disabled);
}

void PhoneCodeButton::becomeReady()
{
    countdown_.stop();
    setEnabled(true);
    setBackgroundColor(qiroBlueColor());
    setFont(systemFont(13));
}
