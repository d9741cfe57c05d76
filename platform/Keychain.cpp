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

std::optional<QByteArray> keyInSecretStore(bool mayMake)
{
    QKeychain::ReadPasswordJob reading("qiro");
    const auto outcome = run(reading);
    if (outcome == QKeychain::NoError)
        return reading.binaryData();
    // A store that stayed locked says the same as one that never had the key.
    if (outcome != QKeychain::EntryNotFound || !mayMake)
        return {};
    const QByteArray key = randomKey();
    QKeychain::WritePasswordJob writing("qiro");
    writing.setBinaryData(key);
    return run(writing) == QKeychain::NoError ? std::optional(key) : std::nullopt;
}

Keychain::Store standingIn;
std::optional<QByteArray> storedKey;
QString waitingSecrets;

using Answer = std::function<void(const std::optional<QByteArray> &key)>;

/// A store that hangs must not hold up the app: its thread may be left behind.
void askStore(bool mayMake, std::chrono::seconds patience, const Answer &answer)
{
    const auto key = std::make_shared<std::optional<QByteArray>>();
    QThread *thread = QThread::create([key, mayMake, store = standingIn ? standingIn : keyInSecretStore] {
        *key = store(mayMake);
        if (*key && (*key)->size() != keySize)
            key->reset();
    });
    auto *patient = new QTimer(qApp);
    patient->setSingleShot(true);
    const auto settle = [patient, answer](const std::optional<QByteArray> &found) {
        patient->stop();
        patient->deleteLater();
        answer(found);
    };
    patient->callOnTimeout([settle] { settle({}); });
    QObject::connect(thread, &QThread::finished, patient, [=] {
        if (patient->isActive())
            settle(*key);
    });
    QObject::connect(thread, &QThread::finished, thread, &QObject::deleteLater);
    patient->start(patience);
    thread->start();
}

std::optional<QByteArray> keyInFile(const QString &path)
{
    const auto key = readFile(path);
    return key && key->size() == keySize ? key : std::nullopt;
}

/// Once the key lies in a file it stays there, so that secrets don't come and go with the store.
QByteArray keyInFileOrNew(const QString &path)
{
    if (const auto key = keyInFile(path))
        return *key;
    const QByteArray key = randomKey();
    saveFile(path, key);
    return key;
}

} // namespace

void Keychain::standIn(Store store)
{
    standingIn = std::move(store);
}

void Keychain::open(std::function<void(bool)> ready)
{
    const QString path = settingsPath() + "/keychain";
    const bool hasStore = standingIn || !qEnvironmentVariableIsSet("QIRO_HOME");
    if (!hasStore || keyInFile(path + ".key"))
        return ready(true);
    const bool hasSecrets = QFile::exists(path);
    // With the key the secrets would be lost, so somebody gets time to unlock the store that has it.
    const std::chrono::seconds patience(hasSecrets ? 60 : 3);
    askStore(!hasSecrets, patience, [path, hasSecrets, ready = std::move(ready)](const auto &key) {
        storedKey = key;
        if (!key && hasSecrets) {
            waitingSecrets = path;
            useTemporaryHome();
        }
        ready(key || !hasSecrets);
    });
}

void Keychain::discardWaiting()
{
    QFile::remove(waitingSecrets);
}

Keychain &Keychain::shared()
{
    static Keychain keychain(settingsPath(), storedKey.value_or(QByteArray()));
    return keychain;
}

Keychain::Keychain(const QString &folder, const QByteArray &key)
    : secrets_(folder + "/keychain", key.isEmpty() ? keyInFileOrNew(folder + "/keychain.key") : key)
{
}

std::optional<QByteArray> Keychain::read(const QString &name) const
{
    const QVariant secret = secrets_.value(name);
    return secret.isValid() ? std::optional(secret.toByteArray()) : std::nullopt;
}

bool Keychain::write(const QString &name, const QByteArray &secret)
{
    return secrets_.set(name, secret);
}

bool Keychain::remove(const QString &name)
{
    return secrets_.remove(name);
}
