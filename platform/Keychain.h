#pragma once

#include "platform/Preferences.h"

// Small secrets, kept enciphered in one file. The file's key lies in the desktop's secret store;
// where none answers, in a file that only this user may read.
class Keychain
{
public:
    static Keychain &shared();
    explicit Keychain(const QString &folder);

    std::optional<QByteArray> read(const QString &name) const;

    // False when the change will not survive a restart.
    bool write(const QString &name, const QByteArray &secret);
    bool remove(const QString &name);

private:
    Preferences secrets;
};
