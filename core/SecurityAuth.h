#pragma once

#include "core/Packet.h"
#include "core/SessionRecords.h"

// Which server a request goes to. Modules that can look at another province have a host of their own.
enum class Host { Session, National, Directory, HotMessage };

// What belongs to one signed-in user, and to no other after him.
struct UserState
{
    bool loginFlag = false;
    QString username, password;
    QString registerLocation; // the city where the account is registered
    BaseUserLoginResultData userinfo;

    // As the last home summary brought them. All readers share these records. Before the first one nobody knows what is
    // bound, and a missing vehicle or licence means nothing.
    bool knowsBindings = false;
    QList<std::shared_ptr<vehsData>> currentCarArray; // in the server's order
    bool driverFlag = false;                          // a licence is bound
    std::shared_ptr<drvsData> driverData;

    // Every licence that is kept comes through here: it learns its reminder states, and whether it is one at all.
    void setDriverData(std::shared_ptr<drvsData> licence);
    void forgetBindings();

protected:
    std::optional<KeyPair> tokenKeys_;
    QMap<Host, QString> moduleHosts_;
};

QString withSlash(const QString &url); // as a base URL must end

// The session: who is signed in, with which keys, and where the servers are.
class SecurityAuth : public UserState
{
public:
    static SecurityAuth &shared();

    // After a successful sign-in: forgets the last user, then keeps this one, his server, keys and session id.
    void signIn(const QString &user, const QString &userPassword, const BaseUserLoginResultData &data);

    // Forgets everything that belongs to the user. What is kept for his next visit stays: the recipient key of his
    // messages, the account history, the chosen city, his caches.
    void resetUserState();

    // Ends the session and forgets its stored id; the user stays known. Call it while "qiroUserid" is still stored.
    void clearSession();

    // Nobody is signed in any more: no request goes out in the last user's session or to his province, and his cache
    // is closed.
    void becomeGuest();

    // At a start without a sign-in: the session that the stored user had.
    void restoreSession();

    void setTokenString(const QString &token);

    // The base URL of the user's province, ending in "/".
    QString hostUrl() const { return sessionHost_; }
    void setHostUrl(const QString &url); // the empty text too: no province then
    void setHost(const QString &url);    // a text that says nothing changes nothing

    // A module without a host of its own uses the session's.
    QString host(Host module) const;
    void setHost(Host module, const QString &url); // as setHost()
    void resetHost(Host module);

    // The national service: QIRO_SERVER in the environment, else the one that the app was built for.
    QString nationalUrl() const { return host(Host::National); }

    QString sessionId() const { return id_; }
    void setSessionId(const QString &newId);                 // also stored, for the next start
    void startSession(const QString &newId) { id_ = newId; } // whose it is, signIn() will say

    // Another number means another session: answers to the earlier one's requests no longer count.
    int generation() const { return generation_; }

    // Another number: somebody has come in since, as a guest too, or whoever was about to has left. The answer to an
    // earlier sign-in is nobody's then.
    int arrivals() const { return arrivals_; }
    void abandonSignIn() { ++arrivals_; }

    QString deviceID() const { return device_; }
    QString usernameCK() const { return recipientKey_; }
    QString pushToken;

    // The keys that a request is sent under, with their owner's name. Without a sign-in they are the device's.
    RequestPacket newPacket(bool withDeviceKeys) const;
    const KeyPair &keysOf(const RequestPacket &packet) const;

private:
    SecurityAuth();
    void knowUser(const QString &user);

    QString id_, sessionHost_, device_, recipientKey_;
    QString owner_; // the user under whom the session's id is stored
    KeyPair deviceKeys_;
    int generation_ = 0, arrivals_ = 0;
};
