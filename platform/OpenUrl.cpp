#include "platform/OpenUrl.h"

#ifdef Q_OS_IOS
#include <QDesktopServices>
#endif

static std::function<void(const QString &)> redirected;

void redirectUrls(std::function<void(const QString &address)> receiver)
{
    redirected = std::move(receiver);
}

#ifdef Q_OS_IOS
static bool handOver(const QString &address)
{
    return QDesktopServices::openUrl(QUrl(address));
}
#else
static bool hasProgramFor(const QString &scheme)
{
    QProcess question;
    question.start("xdg-mime", {"query", "default", "x-scheme-handler/" + scheme});
    return question.waitForFinished(2000) && !question.readAllStandardOutput().trimmed().isEmpty();
}

static bool handOver(const QString &address)
{
    // A phone asks before it calls where it is told "telprompt:". The desktop's programs only know "tel:".
    const QString known = QString(address).replace(QRegularExpression("^telprompt://"), "tel:");
    const QString scheme = known.section(u':', 0, 0).toLower();
    if (!scheme.startsWith("http") && !hasProgramFor(scheme))
        return false;
    // QUrl would read the number of a call as the address of a machine, so only stray characters are encoded here.
    const QByteArray encoded = QUrl::toPercentEncoding(known, "!#$&'()*+,/:;=?@[]").replace("%25", "%");
    return QProcess::startDetached("xdg-open", {QString::fromLatin1(encoded)});
}
#endif

bool openUrl(const QString &address)
{
    // An address may come from a server: it must not turn into an option, nor open a file of this machine.
    static const QRegularExpression outward("^(?!file:)[a-z][a-z0-9+.-]*:", QRegularExpression::CaseInsensitiveOption);
    if (!outward.match(address).hasMatch())
        return false;
    if (redirected) {
        redirected(address);
        return true;
    }
    return handOver(address);
}

bool openWebPage(const QString &address)
{
    static const QStringList schemes{"http", "https"};
    return schemes.contains(QUrl(address).scheme()) && openUrl(address);
}

bool writeMessage(const QString &text)
{
    const QString body = QString::fromLatin1(QUrl::toPercentEncoding(text));
    for (const QString scheme : {"sms", "mailto"})
        if (openUrl(scheme + ":?body=" + body))
            return true;
    return false;
}
