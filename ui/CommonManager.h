#pragma once

#include "core/BaseManager.h"
#include "platform/Location.h"

// What a launch advert shows; empty when there is none.
struct LaunchAdvert
{
    QString tpdz; // the picture's address
    QString ljdz; // the page that a tap opens
    QString gqsj; // last day on which it is shown, "yyyy-MM-dd"
};
BOOST_DESCRIBE_STRUCT(LaunchAdvert, (), (tpdz, ljdz, gqsj))

struct AppVersion
{
    QString bbh;  // the newest version's number
    QString xzdz; // where to get it
};
BOOST_DESCRIBE_STRUCT(AppVersion, (), (bbh, xzdz))

/// Requests that many features share.
class CommonManager : public BaseManager<CommonManager>
{
public:
    /// Sends an SMS code for the business. Some businesses name the office and their kind.
    void phoneCode(const QString &phone, const QString &functionId, Answer<Nothing> result, const QString &fzjg = {},
                   const QString &type = {});

    /// Sends one to the phone that is kept with a driving licence. The answer is a check sum for the licence's binding.
    void addDriverPhoneCode(const QString &phone, const QString &dabh, Answer<QString> result);

    /// The picture code of the sign-in, and the one of an office's business.
    void pictureCode(Answer<Picture> result);
    void ywPicture(const QString &fzjg, Answer<Picture> result);

    void getUserHeadPortrait(Answer<Picture> result);
    void fetchPushTags(Answer<QStringList> result);

    void launchAdvert(Answer<LaunchAdvert> result);
    void version(Answer<AppVersion> result);
    /// Opens the page where the newest version can be had.
    void openStorePage();

    /// Tells the platform about this phone, how messages reach it and, where that is known, where it is.
    void uploadDeviceInfo(const std::optional<Coordinate> &place, Answer<Nothing> result);
    void uploadCrash(const QString &record, Answer<Nothing> result);

    /// Ends the session on the server. What the request needs is taken at once: the session may be emptied right after.
    void logout(Answer<Nothing> result);
};
