#pragma once

// The app's settings: plain values that survive a restart. Secrets belong in the Keychain.
class Preferences
{
public:
    static Preferences &shared();

    // With a key, what the file holds is sealed.
    explicit Preferences(const QString &path, const QByteArray &key = {});

    // Invalid when never set. Values come back with the type they were set with.
    QVariant value(const QString &key) const;

    // Written through at once. False when the change will not survive a restart, because the disk is full, say.
    bool set(const QString &key, const QVariant &value);
    bool remove(const QString &key);

private:
    QByteArray toLine(const QString &key, const QVariant &value) const;
    void readLine(const QByteArray &line);
    bool rewrite();

    QString path_;
    QByteArray sealKey_;
    QMap<QString, QVariant> values_;
    bool isBehind_ = false; // the file lacks a change that could not be saved
};
