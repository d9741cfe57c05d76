#include "platform/Keychain.h"

#include "platform/Documents.h"
#include "platform/Seal.h"

#include <qt6keychain/keychain.h>

namespace {

constexpr auto patience = std::chrono::seconds(3);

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
std::optional<QByteArray> keyInSecretStoreUnlessSlow()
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
QByteArray findKey(const QString &keyPath)
{
    if (const auto key = readFile(keyPath))
        return *key;
    if (!qEnvironmentVariableIsSet("QIRO_HOME"))
        if (const auto key = keyInSecretStoreUnlessSlow())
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

Keychain::Keychain(const QString &folder) : secrets(folder + "/keychain", findKey(folder + "/keychain.key")) {}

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
