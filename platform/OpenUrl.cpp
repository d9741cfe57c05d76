#include "platform/OpenUrl.h"

static std::function<void(const QString &)> redirected;

void redirectUrls(std::function<void(const QString &address)> receiver)
{
    redirected = std::move(receiver);
}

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
    // QUrl would read the number of a call as the address of a machine, so only stray characters are encoded here.
    const QByteArray encoded = QUrl::toPercentEncoding(address, "!#$&'()*+,/:;=?@[]").replace("%25", "%");
    return QProcess::startDetached("xdg-open", {QString::fromLatin1(encoded)});
}

bool openWebPage(const QString &address)
{
    static const QStringList schemes{"http", "https"};
    return schemes.contains(QUrl(address).scheme()) && openUrl(address);
}
