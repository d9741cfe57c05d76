#include "platform/Keychain.h"

#include "platform/Documents.h"
#include "platform/Seal.h"

#include <qt6keychain/keychain.h>

namespace {

QKeychain::Error run(QKeychain::Job &job)
{
    QEventLoop loop;
    job.setAutoDelete(false);
    job.setKey("keychain");
    QObject::connect(&job, &QKeychain::Job::finished, &loop, &QEventLoop::quit);
    job.start();
    loop.exec();
    return job.error();
}

// Nothing where no secret store runs.
std::optional<QByteArray> keyInSecretStore()
{
    QKeychain::ReadPasswordJob reading("qiro");
    const auto outcome = run(reading);
    if (outcome == QKeychain::NoError)
        return reading.binaryData();
    if (outcome != QKeychain::EntryNotFound)
        return {};
    const QByteArray key = randomKey();
    QKeychain::WritePasswordJob writing("qiro");
    writing.setBinaryData(key);
    return run(writing) == QKeychain::NoError ? std::optional(key) : std::nullopt;
}

// A store that waits for somebody, or hangs, must not hold up the app: it is asked in a thread that may be left behind.
std::optional<QByteArray> keyInSecretStoreWithin(std::chrono::seconds patience)
{
    const auto answer = std::make_shared<std::optional<QByteArray>>();
    QThread *thread = QThread::create([answer] { *answer = keyInSecretStore(); });
    thread->start();
    if (!thread->wait(patience))
        return {};
    delete thread;
    return *answer;
}

// Once the key lies in a file it stays there, so that secrets don't come and go with the store.
QByteArray findKey(const QString &keyPath, bool hasSecrets)
{
    if (const auto key = readFile(keyPath); key && key->size() == keySize)
        return *key;
    // With the key the secrets would be lost, so somebody gets time to unlock the store that has it.
    const std::chrono::seconds patience(hasSecrets ? 60 : 3);
    if (!qEnvironmentVariableIsSet("QIRO_HOME"))
        if (const auto key = keyInSecretStoreWithin(patience); key && key->size() == keySize)
            return *key;
    const QByteArray key = randomKey();
    saveFile(keyPath, key);
    return key;
}

} // namespace

Keychain &Keychain::shared()
{
    static Keychain keychain(settingsPath());
    return keychain;
}

Keychain::Keychain(const QString &folder)
    : secrets(folder + "/keychain", findKey(folder + "/keychain.key", QFile::exists(folder + "/keychain")))
{
}

std::optional<QByteArray> Keychain::read(const QString &name) const
{
    const QVariant secret = secrets.value(name);
    return secret.isValid() ? std::optional(secret.toByteArray()) : std::nullopt;
}

bool Keychain::write(const QString &name, const QByteArray &secret)
{
    return secrets.set(name, secret);
}

bool Keychain::remove(const QString &name)
{
    return secrets.remove(name);
}
