#include "core/SecurityAuth.h"

#include "core/BaseBuffer.h"
#include "core/MessageDBManager.h"
#include "core/Reminders.h"
#include "core/Text.h"
#include "platform/Keychain.h"

static QString stored(const QString &name)
{
    return QString::fromUtf8(Keychain::shared().read(name).value_or(QByteArray()));
}

static void storeSessionId(const QString &user, const QString &id)
{
    if (!user.isEmpty())
        Keychain::shared().write(user + "localsessionid", id.toUtf8());
}

// Made once for each installation.
static QString installationId()
{
    static const QString name = "qiroDeviceID";
    if (const QString known = stored(name); !known.isEmpty())
        return known;
    const QString made = QUuid::createUuid().toString(QUuid::WithoutBraces);
    Keychain::shared().write(name, made.toUtf8());
    return made;
}

QString withSlash(const QString &url)
{
    const QString trimmed = url.trimmed();
    return trimmed.endsWith('/') ? trimmed : trimmed + '/';
}

void UserState::setDriverData(std::shared_ptr<drvsData> licence)
{
    if (licence) {
        licence->qmhz = reminderState(licence->serviceMessages, u"2009");
        licence->clhz = reminderState(licence->serviceMessages, u"2026");
        licence->jzsy = reminderState(licence->serviceMessages, u"2006");
        licence->stjjzm = reminderState(licence->serviceMessages, u"2002");
    }
    driverFlag = licence && !licence->sfzmhm.isEmpty();
    driverData = std::move(licence);
}

void UserState::forgetBindings()
{
    knowsBindings = false;
    currentCarArray.clear();
    setDriverData(nullptr);
}

SecurityAuth &SecurityAuth::shared()
{
    static SecurityAuth session;
    return session;
}

SecurityAuth::SecurityAuth() : device_(installationId()), deviceKeys_(KeyPair::from(device_))
{
    knowUser(stored("qiroUserid"));
}

void SecurityAuth::knowUser(const QString &user)
{
    owner_ = user;
    if (!user.isEmpty())
        recipientKey_ = QCryptographicHash::hash(user.toUtf8(), QCryptographicHash::Md5).toHex().toUpper();
    MessageDBManager::setUsernameCK(recipientKey_);
}

void SecurityAuth::signIn(const QString &user, const QString &userPassword, const BaseUserLoginResultData &data)
{
    abandonSignIn();
    resetUserState();
    knowUser(user);
    BaseBuffer::sharedInstance().resetDBHelperName(user);
    storeSessionId(owner_, id_);
    username = user;
    password = userPassword;
    userinfo = data;
    registerLocation = data.userinfo.csmc;
    loginFlag = true;
    setHost(data.userHost);
    setTokenString(data.enctn);
}

void SecurityAuth::resetUserState()
{
    ++generation_;
    static_cast<UserState &>(*this) = {};
    BaseBuffer::sharedInstance().resetDBHelperName({});
}

void SecurityAuth::clearSession()
{
    ++generation_;
    id_ = "";
    storeSessionId(owner_, id_);
}

void SecurityAuth::becomeGuest()
{
    abandonSignIn();
    clearSession();
    resetUserState();
    sessionHost_.clear();
}

void SecurityAuth::restoreSession()
{
    ++generation_;
    knowUser(stored("qiroUserid"));
    BaseBuffer::sharedInstance().resetDBHelperName(owner_);
    id_ = stored(owner_ + "localsessionid");
}

void SecurityAuth::setTokenString(const QString &token)
{
    tokenKeys_ = token.isEmpty() ? std::nullopt : std::optional(KeyPair::from(token));
}

void SecurityAuth::setHostUrl(const QString &url)
{
    sessionHost_ = isValid(url) ? withSlash(url) : QString("");
}

void SecurityAuth::setHost(const QString &url)
{
    if (isValid(url))
        setHostUrl(url);
}

QString SecurityAuth::host(Host module) const
{
    if (module != Host::National)
        return moduleHosts_.value(module, sessionHost_);
    const QString setting = qEnvironmentVariable("QIRO_SERVER", QIRO_SERVER);
    return isValid(setting) ? withSlash(setting) : QString();
}

void SecurityAuth::setHost(Host module, const QString &url)
{
    if (isValid(url))
        moduleHosts_[module] = withSlash(url);
}

void SecurityAuth::resetHost(Host module)
{
    moduleHosts_.remove(module);
}

void SecurityAuth::setSessionId(const QString &newId)
{
    if (newId == id_)
        return;
    id_ = newId;
    storeSessionId(owner_, id_);
}

RequestPacket SecurityAuth::newPacket(bool withDeviceKeys) const
{
    if (withDeviceKeys || !tokenKeys_ || id_.isEmpty())
        return {.keys = RequestPacket::Device, .owner = device_};
    return {.keys = RequestPacket::Token, .owner = id_};
}

const KeyPair &SecurityAuth::keysOf(const RequestPacket &packet) const
{
    return packet.keys == RequestPacket::Token ? *tokenKeys_ : deviceKeys_;
}
