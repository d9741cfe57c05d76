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

Keychain::Keychain(const QString &folder) : path(folder + "/keychain"), key(findKey(path + ".key"))
{
    if (const auto plain = unseal(readFile(path).value_or(QByteArray()), key)) {
        QDataStream stream(*plain);
        stream >> secrets;
    }
}

std::optional<QByteArray> Keychain::read(const QString &name) const
{
    const auto found = secrets.find(name);
    return found == secrets.end() ? std::nullopt : std::optional(*found);
}

bool Keychain::write(const QString &name, const QByteArray &secret)
{
    Secrets changed = secrets;
    changed[name] = secret;
    return save(changed);
}

bool Keychain::remove(const QString &name)
{
    Secrets changed = secrets;
    return !changed.remove(name) || save(changed);
}

bool Keychain::save(const Secrets &changed)
{
    QByteArray plain;
    QDataStream stream(&plain, QIODevice::WriteOnly);
    stream << changed;
    if (!saveFile(path, seal(plain, key)))
        return false;
    secrets = changed;
    return true;
}
