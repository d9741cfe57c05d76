#pragma once

// The app's settings: plain values that survive a restart. Secrets belong in the Keychain.
class Preferences
{
public:
    static Preferences &shared();
    explicit Preferences(const QString &path);

    // Invalid when never set. Values come back with the type they were set with.
    QVariant value(const QString &key) const;

    // Written through at once.
    void set(const QString &key, const QVariant &value);
    void remove(const QString &key);

private:
    void save() const;

    QString path;
    QMap<QString, QVariant> values;
};
