#pragma once

// What the app remembers between two starts: settings and the history of accounts in the preferences,
// sign-in data in the keychain, small files in the documents folder.
class RememberMe
{
public:
    // A text is enciphered with a key of this installation; any other value is stored as it is. Null removes.
    static void setObjectToRememberMeWithValue(const QVariant &value, const QString &key);
    static QVariant getObjectFromRememberMeByKey(const QString &key); // invalid when there is none

    static void setBoolRemembermeWithValue(bool value, const QString &key);
    static bool getBoolFromRememberMeByKey(const QString &key);

    static void setKeyChainWithValue(const QString &value, const QString &key);
    static QString keyChainByKey(const QString &key); // null when there is none, which is not the empty text
    static void deleteKeyChainByKey(const QString &key);

    // Sealed like the texts. Any name will do; it cannot lead out of the folder.
    static bool savaData(const QByteArray &data, const QString &name);
    static std::optional<QByteArray> readData(const QString &name);
    static void removeDataForKey(const QString &name);

    // Earlier versions named answers and searched words in a way that identity numbers could be found by trying. What
    // lies there can be asked for again.
    static void forgetBareNames();

    // User ids that signed in here, oldest first.
    static QStringList getAccountHistoryList();
    static void addToAccountHistory(const QString &userId);
    static void removeFromAccountHistory(const QString &userId);
};
