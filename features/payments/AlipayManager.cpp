#include "features/payments/AlipayManager.h"

#include "platform/NotificationCenter.h"
#include "ui/Text.h"

#include <QCoreApplication>
#include <QUrlQuery>

namespace {

void answerWithoutApp(const QString & /*info*/, const PaymentAppReply &reply)
{
    const QString code = qEnvironmentVariable("QIRO_AUTH_CODE");
    reply(code.isEmpty() ? PaymentAppAnswer{.memo = "未安装支付应用"}
                         : PaymentAppAnswer{.result = "auth_code=" + code});
}

std::function<void(const QString &, PaymentAppReply)> paymentApp = answerWithoutApp;

/// The result is a list such as `success=true&auth_code="9f2a=="`.
QString codeIn(const QString &result)
{
    QString code;
    for (const QString &part : result.split('&'))
        if (part.section('=', 0, 0) == u"auth_code")
            code = part.section('=', 1).remove('"');
    return code;
}

} // namespace

void setPaymentApp(std::function<void(const QString &, PaymentAppReply)> app)
{
    paymentApp = app ? std::move(app) : answerWithoutApp;
}

AlipayManager &AlipayManager::sharedInstance()
{
    static AlipayManager manager;
    return manager;
}

AlipayManager::AlipayManager()
{
    NotificationCenter::shared().observe(listener_, "openedByUrl",
                                         [this](const std::any &url) { handleOpenURL(std::any_cast<QString>(url)); });
}

void AlipayManager::authWithInfo(const QString &info, Done done)
{
    waiting_ = std::move(done);
    paymentApp(info, [this, mine = ++attempt_](const PaymentAppAnswer &got) {
        const auto onMainThread = [this, mine, got] {
            if (mine == attempt_)
                answer(got);
        };
        QMetaObject::invokeMethod(qApp, onMainThread, Qt::QueuedConnection);
    });
}

void AlipayManager::handleOpenURL(const QString &url)
{
    const QUrl address(url);
    if (address.host() != u"safepay")
        return;
    const QUrlQuery query(address);
    const auto value = [&](const QString &name) { return query.queryItemValue(name, QUrl::FullyDecoded); };
    answer({.result = value("result"), .memo = value("memo")});
}

void AlipayManager::answer(const PaymentAppAnswer &answer)
{
    const Done done = std::exchange(waiting_, {});
    if (!done)
        return;
    if (answer.result.isEmpty())
        done({}, filterValidStr(answer.memo));
    else
        done(codeIn(answer.result), {});
}
