#include "core/RememberMe.h"

#include "core/LocalKey.h"
#include "platform/Documents.h"
#include "platform/Keychain.h"
#include "platform/Preferences.h"
#include "platform/Seal.h"

static const QString historyKey = "com.qiro.acccount_history";

static QString notNull(const QByteArray &utf8)
{
    return utf8.isEmpty() ? QString("") : QString::fromUtf8(utf8);
}

static QString filePath(const QString &name)
{
    return documentsPath() + '/' + keyedName(name);
}

void RememberMe::setObjectToRememberMeWithValue(const QVariant &value, const QString &key)
{
    if (value.isNull())
        Preferences::shared().remove(key);
    else if (value.typeId() == QMetaType::QString)
        Preferences::shared().set(key, QString::fromLatin1(seal(value.toString().toUtf8(), localKey()).toBase64()));
    else
        Preferences::shared().set(key, value);
}

QVariant RememberMe::getObjectFromRememberMeByKey(const QString &key)
{
    const QVariant stored = Preferences::shared().value(key);
    if (stored.typeId() != QMetaType::QString)
        return stored;
    const auto text = unseal(QByteArray::fromBase64(stored.toString().toLatin1()), localKey());
    return text ? QVariant(notNull(*text)) : QVariant();
}

void RememberMe::setBoolRemembermeWithValue(bool value, const QString &key)
{
    Preferences::shared().set(key, value);
}

bool RememberMe::getBoolFromRememberMeByKey(const QString &key)
{
    return Preferences::shared().value(key).toBool();
}

void RememberMe::setKeyChainWithValue(const QString &value, const QString &key)
{
    Keychain::shared().write(key, value.toUtf8());
}

QString RememberMe::keyChainByKey(const QString &key)
{
    const auto secret = Keychain::shared().read(key);
    return secret ? notNull(*secret) : QString();
}

void RememberMe::deleteKeyChainByKey(const QString &key)
{
    Keychain::shared().remove(key);
}

bool RememberMe::savaData(const QByteArray &data, const QString &name)
{
    return saveFile(filePath(name), seal(data, localKey()));
}

std::optional<QByteArray> RememberMe::readData(const QString &name)
{
    const auto sealed = readFile(filePath(name));
    return sealed ? unseal(*sealed, localKey()) : std::nullopt;
}

void RememberMe::removeDataForKey(const QString &name)
{
    QFile::remove(filePath(name));
}

void RememberMe::forgetBareNames()
{
    const QDir caches(cachesPath());
    for (const QString &file : caches.entryList({"answers" + QString(32, '?') + ".sqlite*"}))
        QFile::remove(caches.filePath(file));
    Preferences::shared().remove("com.qiro.history");
    QStringList users = getAccountHistoryList();
    users.append(""); // a guest
    for (const QString &userId : users) {
        const QString name = QCryptographicHash::hash(userId.toUtf8(), QCryptographicHash::Md5).toHex().toUpper();
        Preferences::shared().remove("com.qiro.history." + name);
        Preferences::shared().remove("kTableExpired." + name);
    }
}

QStringList RememberMe::getAccountHistoryList()
{
    return getObjectFromRememberMeByKey(historyKey).toString().split('&', Qt::SkipEmptyParts);
}

void RememberMe::addToAccountHistory(const QString &userId)
{
    QStringList history = getAccountHistoryList();
    if (userId.isEmpty() || history.contains(userId))
        return;
    setObjectToRememberMeWithValue((history << userId).join('&'), historyKey);
}

void RememberMe::removeFromAccountHistory(const QString &userId)
{
    QStringList history = getAccountHistoryList();
    if (history.removeAll(userId))
        setObjectToRememberMeWithValue(history.join('&'), historyKey);
}
