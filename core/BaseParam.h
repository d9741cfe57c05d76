#pragma once

#include "core/Json.h"
#include "core/Packet.h"

// An empty one is the request model of requests that carry no fields of their own.
struct BaseParam
{
    QString data, page, size, yzm, gnid;
};
BOOST_DESCRIBE_STRUCT(BaseParam, (), (data, page, size, yzm, gnid))

// What goes along with a request's model.
struct BaseTicket
{
    static inline const QString deviceKeys = QStringLiteral("1"); // for what is asked without a sign-in

    QString data; // the model as JSON text; request<>() fills it
    QString page, size;
    QString yzm;  // the SMS code
    QString gnid; // the business function id
    QString businessType, businessTypeFzjg;
    QString userType;
    QString captcha;
    QString encType;   // whose keys encipher it: deviceKeys, else those of the sign-in
    QString loadCache; // any text: a cached service answers from what it kept, or not at all

    // For the road, not for the server:
    QString host;           // this server instead of the service's own
    QString cacheScope;     // what a cached answer is good for, such as an office; another scope has another answer
    QList<FileBlock> files; // pictures that travel with the request
};
BOOST_DESCRIBE_STRUCT(BaseTicket, (),
                      (data, page, size, yzm, gnid, businessType, businessTypeFzjg, userType, captcha, encType,
                       loadCache))
using Ticket = BaseTicket;
