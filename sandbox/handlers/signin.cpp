#include "sandbox/Drawings.h"
#include "sandbox/Handler.h"
#include "sandbox/Sessions.h"
#include "sandbox/World.h"

#include <QtGui/QPainter>

namespace sandbox {

// Digits as on a pocket calculator, a little askew. Segments: top, upper right, lower right, bottom, lower left,
// upper left, middle.
static QByteArray drawCode(const QString &code)
{
    static constexpr int digits[] = {0x3f, 0x06, 0x5b, 0x4f, 0x66, 0x6d, 0x7d, 0x07, 0x7f, 0x6f};
    static constexpr QLineF segments[] = {{0, 0, 12, 0},  {12, 0, 12, 12}, {12, 12, 12, 24}, {0, 24, 12, 24},
                                          {0, 12, 0, 24}, {0, 0, 0, 12},   {0, 12, 12, 12}};
    auto *random = QRandomGenerator::global();
    QImage image(100, 40, QImage::Format_RGB32);
    image.fill(QColor(238, 242, 247));
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    for (int line = 0; line < 5; ++line) {
        painter.setPen(QColor::fromHsv(random->bounded(360), 70, 220));
        painter.drawLine(0, random->bounded(40), 100, random->bounded(40));
    }
    for (int place = 0; place < code.size(); ++place) {
        painter.save();
        painter.translate(11 + place * 22, 8);
        painter.rotate(random->bounded(16) - 8);
        painter.setPen(QPen(QColor::fromHsv(random->bounded(360), 200, 130), 2.5, Qt::SolidLine, Qt::RoundCap));
        for (int segment = 0; segment < 7; ++segment)
            if (digits[code[place].digitValue()] >> segment & 1)
                painter.drawLine(segments[segment]);
        painter.restore();
    }
    painter.end();
    return png(image);
}

static Answer captcha(Call &call)
{
    const QString code = QString::number(QRandomGenerator::global()->bounded(1000, 10000));
    call.state<Captchas>().shown[call.visitor] = code;
    return Answer::picture(drawCode(code));
}

// A picture code is good for one try.
static bool provesToBeHuman(Call &call)
{
    const QString shown = call.state<Captchas>().shown.take(call.visitor);
    return !shown.isEmpty() && call.ticket["captcha"].toString() == shown;
}

static Answer login(Call &call)
{
    constexpr int failuresBeforeCaptcha = 3;
    const QString user = call.ticket["username"].toString();
    const QString password = QUrl::fromPercentEncoding(call.ticket["password"].toString().toUtf8());
    auto &accounts = call.state<World>().accounts;
    const auto account = accounts.find(user);
    if (account != accounts.end() && account->failures >= failuresBeforeCaptcha && !provesToBeHuman(call))
        return wrongCode();
    if (account == accounts.end() || account->password != password) {
        if (account != accounts.end())
            ++account->failures;
        return refused("用户名或密码错误");
    }
    account->failures = 0;
    if (account->isSuspended)
        return Answer::refusal("B100003", "您的账户已暂停，请经免登录模式到“我的”中启用账户");

    auto &sessions = call.state<Sessions>();
    const QString session = sessions.start(user);
    Answer answer = BaseUserLoginResultData{
        .enctn = sessions.byId[session].token, .userHost = call.provinceUrl, .userinfo = account->record};
    answer.sessionId = session;
    return answer;
}

static Answer logout(Call &call)
{
    call.state<Sessions>().byId.remove(call.ticket["mobileSessionId"].toString());
    return {};
}

static Answer basicInformation(Call &call)
{
    return call.state<World>().accounts[call.user].record;
}

static const Handler handlers[] = {
    {"captcha", captcha, Access::Open},
    {"/ssoProxy/login", login, Access::Open},
    {"/ssoProxy/logout", logout, Access::Open},
    {"/userinfo/basic", basicInformation},
};

} // namespace sandbox
