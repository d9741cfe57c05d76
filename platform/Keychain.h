#pragma once

// Small secrets, kept enciphered in one file. The file's key lies in the desktop's secret store;
// where none answers, in a file that only this user may read.
class Keychain
{
public:
    static Keychain &shared();
    explicit Keychain(const QString &folder);

    std::optional<QByteArray> read(const QString &name) const;

    // False when the secret could not be stored; the earlier one is then still there.
    bool write(const QString &name, const QByteArray &secret);
    bool remove(const QString &name);

private:
    using Secrets = QMap<QString, QByteArray>;
    bool save(const Secrets &changed);

    QString path;
    QByteArray key;
    Secrets secrets;
};
