#pragma once

#include <QString>

#include <functional>
#include <memory>

/// What the outside payment app answers. Without a result the memo says why, if anything does.
struct PaymentAppAnswer
{
    QString result, memo;
};
using PaymentAppReply = std::function<void(const PaymentAppAnswer &answer)>;

/// The client of that app. It may reply from any thread, and more than once. Without one of its own the phone has no
/// such app, unless QIRO_AUTH_CODE names the code that it would give.
void setPaymentApp(std::function<void(const QString &info, PaymentAppReply reply)> app);

/// Has the outside payment app say who the user is.
class AlipayManager
{
public:
    /// Either the code, or the text of an error. The last caller alone is answered, once, and later than this call.
    using Done = std::function<void(const QString &code, const QString &error)>;

    static AlipayManager &sharedInstance();

    void authWithInfo(const QString &info, Done done);

private:
    AlipayManager();
    /// The other way in which the app answers: it opens this one.
    void handleOpenURL(const QString &url);
    void answer(const PaymentAppAnswer &answer);

    const std::shared_ptr<int> listener_ = std::make_shared<int>();
    int attempt_ = 0;
    Done waiting_;
};
