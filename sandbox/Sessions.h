#pragma once

#include <QtCore/QJsonObject>
#include <QtCore/QMap>
#include <QtCore/QString>

namespace sandbox {

struct Session
{
    enum State { Valid, Expired, TakenOver };

    QString user, token;
    State state = Valid;
};

// By session id.
struct Sessions
{
    QMap<QString, Session> byId;

    QString start(const QString &user)
    {
        const QString id = QUuid::createUuid().toString(QUuid::WithoutBraces);
        byId[id] = {.user = user, .token = QUuid::createUuid().toString(QUuid::WithoutBraces)};
        return id;
    }

    void end(Session::State how)
    {
        for (Session &session : byId)
            session.state = how;
    }
};

// The picture codes that were handed out last, by visitor.
struct Captchas
{
    QMap<QString, QString> shown;

    // Whether the ticket repeats it.
    bool isShown(const QString &visitor, const QJsonObject &ticket) const
    {
        const QString code = shown.value(visitor);
        return !code.isEmpty() && ticket["captcha"].toString() == code;
    }
};

} // namespace sandbox
