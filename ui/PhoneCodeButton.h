#pragma once

#include "core/Reply.h"
#include "platform/Button.h"
#include "platform/Timer.h"

class BaseViewController;

enum class CodeToasts { Outcome, RefusalsOnly };

/// Sends an SMS code to somebody's phone. For 59 seconds after the server agreed it counts down and takes no taps.
class PhoneCodeButton : public Button
{
public:
    using Request = std::function<void(Answer<Nothing> answer)>;

    explicit PhoneCodeButton(const QRectF &frame);

    /// Makes the request for the screen, which shows that it waits and what the server said. Called by the button's
    /// tap action, once what the request needs has been filled in.
    void send(BaseViewController &screen, const Request &request, CodeToasts toasts = CodeToasts::Outcome,
              const QString &activity = "获取中...");

private:
    void countDown();
    void showSeconds();
    void becomeReady();

    Timer countdown_;
    Deadline nextCode_;
};
