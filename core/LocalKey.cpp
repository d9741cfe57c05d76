#include "core/LocalKey.h"

#include "platform/Keychain.h"
#include "platform/Seal.h"

QByteArray localKey()
{
    static const QString name = "qiroTextKey";
    if (const auto key = Keychain::shared().read(name))
        return *key;
    const QByteArray key = randomKey();
    Keychain::shared().write(name, key);
    return key;
}

QString keyedName(const QString &name)
{
    return QMessageAuthenticationCode::hash(name.toUtf8(), localKey(), QCryptographicHash::Sha256).toHex();
}
