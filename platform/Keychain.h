#pragma once

#include "platform/Preferences.h"

// Small secrets, kept enciphered in one file. The file's key lies in the desktop's secret store;
// where none answers, in a file that only this user may read.
class Keychain
{
public:
    // The app's own, which open() must have got ready.
    static Keychain &shared();
    explicit Keychain(const QString &folder, const QByteArray &key = {});

    // Asks the secret store for the key, which may ask its owner first; nothing stands still meanwhile. A store that
    // keeps the key to itself is no reason to lose what it locks: then `ready` gets false, the secrets wait for a later
    // start, and this one has a temporary home.
    static void open(std::function<void(bool isOpen)> ready);
    // Gives up the secrets that wait: the next start begins with none.
    static void discardWaiting();

    // Answers the key that lies in a secret store, or makes one there if it may. It is asked in a thread of its own.
    using Store = std::function<std::optional<QByteArray>(bool mayMake)>;
    // Takes the desktop's place, in tests.
    static void standIn(Store store);

    std::optional<QByteArray> read(const QString &name) const;

    // False when the change will not survive a restart.
    bool write(const QString &name, const QByteArray &secret);
    bool remove(const QString &name);

private:
    Preferences secrets_;
};
