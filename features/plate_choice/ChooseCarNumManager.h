#pragma once

#include "core/BaseManager.h"
#include "features/plate_choice/PlateRecords.h"
#include "features/regions/regions.h"

/// Who issues the number: an office, and the server that speaks for it. Another province may be looked at meanwhile.
struct IssuingOffice
{
    QString host, fzjg;

    static IssuingOffice of(const ProcityResultDataProvCity &region) { return {region.ym, region.fzjg}; }
    /// That of the place where the user is registered; a guest's is that of the city that he chose.
    static IssuingOffice ofUser() { return of(ownRegion()); }
};

inline const QString smallCar = QStringLiteral("02"); // the kind of all plates that are chosen here

inline constexpr ShownAt whereChoiceShows{"首页“预选号牌”"};

/// The requests of the plate choice.
class ChooseCarNumManager : public BaseManager<ChooseCarNumManager>
{
public:
    /// Where the user stands: the offices that he can choose from, or a choice that he has begun.
    void startChooseCarNumFzjg(const IssuingOffice &office, Answer<AppvehxhIndexResultData> result);
    void checkUserStatusWithFzjg(const IssuingOffice &office, Answer<AppvehxhCheckUserResultData> result);
    void checkHdListGlbm(const IssuingOffice &office, const QString &glbm, const QString &xzqh,
                         Answer<AppvehxhCheckhdResultData> result);

    /// The owner, his vehicle and its invoice.
    void checkUserStatusDefaultFzjg(const IssuingOffice &office, Answer<AppvehxhCheckUserDefaultResultData> result);
    void checkCarInfo(const IssuingOffice &office, const AppvehxhCheckClsbdhParam &param,
                      Answer<AppvehxhCheckClsbdhResultData> result);
    void uploadTicketPicture(const IssuingOffice &office, const QByteArray &photo, Answer<Nothing> result);
    void confirmInfo(const IssuingOffice &office, const QString &captcha, Answer<Nothing> result);
    void confirmSmsCode(const IssuingOffice &office, const QString &code, Answer<Nothing> result);

    /// A number of one's own. The patterns are described at getNumbersBy().
    void getChooseSelfNum(const IssuingOffice &office, const QString &numbers, Answer<QString> result);
    void confirmChooseSelfNum(const IssuingOffice &office, const QString &hphm,
                              Answer<AppvehxhCheckHphmResultData> result);

    /// Numbers drawn by the platform. `excludeFour` is 1 for numbers without a 4, and may be left open.
    void getNewRandomNum(const IssuingOffice &office, std::optional<int> excludeFour,
                         Answer<AppvehxhGetrandphmResultData> result);
    void lockNewRandomNum(const IssuingOffice &office, const QString &hphm,
                          Answer<AppvehxhLockrandhphmResultData> result);

    /// Gives numbers back that are held for the user; the type "2" means those of a draw.
    void unLockChooseNumTempByType(const QString &type, const IssuingOffice &office, Answer<Nothing> result);

    /// The code of the certificate.
    void qrcodeChooseNum(const IssuingOffice &office, const QString &hphm, Answer<Picture> result);

    /// The platform also takes a choice in single steps, each with an answer of its own. No screen goes that way.
    void checkChooseSelfNum(const IssuingOffice &office, const QString &hphm,
                            Answer<AppvehxhCheckHphmResultData> result);
    void lockChooseSelfNum(const IssuingOffice &office, const QString &hphm, Answer<Nothing> result);
    void getRandomNum(const IssuingOffice &office, std::optional<int> excludeFour,
                      Answer<AppvehxhGetrandphmResultData> result);
    void lockRandomNum(const IssuingOffice &office, const QString &hphm, Answer<AppvehxhLockrandhphmResultData> result);
    void confirmCarNum(const IssuingOffice &office, const QString &code, Answer<AppvehxhConfirmResultData> result);
    void unLockChooseNumFzjg(const IssuingOffice &office, Answer<AppvehxhCheckUserResultData> result);

    /// Published segments, open to guests. Pages count from 1.
    void getCgsList(const IssuingOffice &office, Answer<QList<AppvehxhgetXhDeptListResultData>> result);
    void getHdList(const IssuingOffice &office, const AppvehxhGetHdListParam &query, int page,
                   Answer<AppvehxhGetHdListResultData> result);
};
