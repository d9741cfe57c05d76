#include "features/plate_choice/ChooseCarNumManager.h"

#include "ui/Business.h"

namespace {

/// Nobody can go on from an empty answer of these.
template<Path path, class Data>
struct PlateService : Service<path, Data>
{
    static constexpr bool needsData = true;
};

// clang-format off
struct AppvehxhIndexServer : PlateService<"/appvehxh/index", AppvehxhIndexResultData> {};
struct AppvehxhCheckUserServer : PlateService<"/appvehxh/checkUser", AppvehxhCheckUserResultData> {};
struct AppvehxhCheckUserDefaultServer : Service<"/appvehxh/getDefaultContact", AppvehxhCheckUserDefaultResultData> {};
struct AppvehxhCheckhdServer : PlateService<"/appvehxh/checkhd", AppvehxhCheckhdResultData> {};
struct AppvehxhCheckClsbdhServer : PlateService<"/appvehxh/checkClsbdh", AppvehxhCheckClsbdhResultData> {};
struct AppvehUploadTicketServer : Service<"/appvehxh/cacheZp"> {};
struct AppvehConfirmServer : Service<"/appvehxh/saveInfo"> {};
struct XHSaveSmsService : Service<"/appvehxh/saveVehxhSms"> {};
struct AppvehxhGetCandidateVehXhServer : PlateService<"/appvehxh/getCandidateVehXh", QString> {};
struct XHSelfChooseConfirmService : Submission<"/appvehxh/validConfirmHphm", "自编选号", whereChoiceShows, AppvehxhCheckHphmResultData> {};
struct AppvehxhCheckHphmServer : PlateService<"/appvehxh/checkHphm", AppvehxhCheckHphmResultData> {};
struct AppvehxhLockHphmServer : Service<"/appvehxh/lockHphm"> {};
struct XHGetRandomHDService : Submission<"/appvehxh/getNewRandHphm", "随机选号", whereChoiceShows, AppvehxhGetrandphmResultData> {};
struct AppvehxhGetrandphmServer : PlateService<"/appvehxh/getrandhphm", AppvehxhGetrandphmResultData> {};
struct XHRandomConfirmService : Submission<"/appvehxh/confirmRandHphm", "确认选号", whereChoiceShows, AppvehxhLockrandhphmResultData> {};
struct AppvehxhLockrandhphmServer : PlateService<"/appvehxh/lockrandhphm", AppvehxhLockrandhphmResultData> {};
struct AppvehxhUnlocktemphphmServer : Service<"/appvehxh/unlocktemphphm"> {};
struct AppvehxhUnlockhphmServer : Service<"/appvehxh/unlockhphm", AppvehxhCheckUserResultData> {};
struct AppvehxhConfirmhphmServer : PlateService<"/appvehxh/confirmHphm", AppvehxhConfirmResultData> {};
struct AppvehxhCreatebarServer : Service<"/appvehxh/createbar", Picture> {};
struct AppvehxhGetHdListServer : Service<"/appvehxh/getHdList", AppvehxhGetHdListResultData> {};
struct AppvehxhgetXhDeptListService
    : Service<"/appvehxh/getXhDeptList", QList<AppvehxhgetXhDeptListResultData>> {};
// clang-format on

Ticket ticketFor(const IssuingOffice &office)
{
    return {.gnid = businessOf(BusinessStyle::PlateChoice).gnid, .businessTypeFzjg = office.fzjg, .host = office.host};
}

/// Segments are public: whoever asks for them need not have signed in.
Ticket openTicketFor(const IssuingOffice &office)
{
    return {.businessTypeFzjg = office.fzjg, .encType = Ticket::deviceKeys, .host = office.host};
}

/// Whoever has a number can't confirm another: behind a failure may stand one whose confirmation got lost. It is then
/// the answer.
template<class Data>
Answer<Data> orChosenNumber(const IssuingOffice &office, Answer<Data> result)
{
    return [=](const Reply<Data> &reply) {
        if (reply.ok() || reply.code == addresseeGone)
            return result(reply);
        const auto answered = [=](const Reply<AppvehxhCheckUserResultData> &status) {
            if (status.ok() && isValid(status.data.two.hphm))
                return result({.data = {.two = status.data.two}, .codeIndex = ResultCodeList::Success});
            result(status.code == addresseeGone ? BaseServer::replyTo<Data>(status) : reply);
        };
        ChooseCarNumManager::shared().checkUserStatusWithFzjg(office, answered);
    };
}

} // namespace

void ChooseCarNumManager::startChooseCarNumFzjg(const IssuingOffice &office, Answer<AppvehxhIndexResultData> result)
{
    request<AppvehxhIndexServer>(ticketFor(office), std::move(result));
}

void ChooseCarNumManager::checkUserStatusWithFzjg(const IssuingOffice &office,
                                                  Answer<AppvehxhCheckUserResultData> result)
{
    Ticket ticket = ticketFor(office);
    ticket.businessType = "1";
    request<AppvehxhCheckUserServer>(ticket, std::move(result));
}

void ChooseCarNumManager::checkHdListGlbm(const IssuingOffice &office, const QString &glbm, const QString &xzqh,
                                          Answer<AppvehxhCheckhdResultData> result)
{
    request<AppvehxhCheckhdServer>(AppvehxhCheckhdParam{glbm, xzqh, office.fzjg}, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::checkUserStatusDefaultFzjg(const IssuingOffice &office,
                                                     Answer<AppvehxhCheckUserDefaultResultData> result)
{
    request<AppvehxhCheckUserDefaultServer>(ticketFor(office), std::move(result));
}

void ChooseCarNumManager::checkCarInfo(const IssuingOffice &office, const AppvehxhCheckClsbdhParam &param,
                                       Answer<AppvehxhCheckClsbdhResultData> result)
{
    request<AppvehxhCheckClsbdhServer>(param, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::uploadTicketPicture(const IssuingOffice &office, const QByteArray &photo,
                                              Answer<Nothing> result)
{
    Ticket ticket = ticketFor(office);
    ticket.files = {{.bytes = photo}};
    request<AppvehUploadTicketServer>(BaseParam{}, ticket, std::move(result));
}

void ChooseCarNumManager::confirmInfo(const IssuingOffice &office, const QString &captcha, Answer<Nothing> result)
{
    Ticket ticket = ticketFor(office);
    ticket.captcha = captcha;
    request<AppvehConfirmServer>(BaseParam{}, ticket, std::move(result));
}

void ChooseCarNumManager::confirmSmsCode(const IssuingOffice &office, const QString &code, Answer<Nothing> result)
{
    Ticket ticket = ticketFor(office);
    ticket.yzm = code;
    request<XHSaveSmsService>(ticket, std::move(result));
}

void ChooseCarNumManager::getChooseSelfNum(const IssuingOffice &office, const QString &numbers, Answer<QString> result)
{
    const AppvehxhGetCandidateVehXhParam param{numbers.isNull() ? "" : numbers};
    request<AppvehxhGetCandidateVehXhServer>(param, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::confirmChooseSelfNum(const IssuingOffice &office, const QString &hphm,
                                               Answer<AppvehxhCheckHphmResultData> result)
{
    request<XHSelfChooseConfirmService>(AppvehxhCheckHphmParam{smallCar, hphm}, ticketFor(office),
                                        orChosenNumber(office, std::move(result)));
}

void ChooseCarNumManager::checkChooseSelfNum(const IssuingOffice &office, const QString &hphm,
                                             Answer<AppvehxhCheckHphmResultData> result)
{
    request<AppvehxhCheckHphmServer>(AppvehxhCheckHphmParam{smallCar, hphm}, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::lockChooseSelfNum(const IssuingOffice &office, const QString &hphm, Answer<Nothing> result)
{
    request<AppvehxhLockHphmServer>(AppvehxhCheckHphmParam{smallCar, hphm}, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::getNewRandomNum(const IssuingOffice &office, std::optional<int> excludeFour,
                                          Answer<AppvehxhGetrandphmResultData> result)
{
    request<XHGetRandomHDService>(AppvehxhGetrandphmParam{smallCar, excludeFour}, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::getRandomNum(const IssuingOffice &office, std::optional<int> excludeFour,
                                       Answer<AppvehxhGetrandphmResultData> result)
{
    request<AppvehxhGetrandphmServer>(AppvehxhGetrandphmParam{smallCar, excludeFour}, ticketFor(office),
                                      std::move(result));
}

void ChooseCarNumManager::lockNewRandomNum(const IssuingOffice &office, const QString &hphm,
                                           Answer<AppvehxhLockrandhphmResultData> result)
{
    request<XHRandomConfirmService>(AppvehxhCheckHphmParam{.hphm = hphm}, ticketFor(office),
                                    orChosenNumber(office, std::move(result)));
}

void ChooseCarNumManager::lockRandomNum(const IssuingOffice &office, const QString &hphm,
                                        Answer<AppvehxhLockrandhphmResultData> result)
{
    request<AppvehxhLockrandhphmServer>(AppvehxhCheckHphmParam{.hphm = hphm}, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::unLockChooseNumTempByType(const QString &type, const IssuingOffice &office,
                                                    Answer<Nothing> result)
{
    request<AppvehxhUnlocktemphphmServer>(AppvehxhUnlocktemphphmParam{type}, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::unLockChooseNumFzjg(const IssuingOffice &office, Answer<AppvehxhCheckUserResultData> result)
{
    request<AppvehxhUnlockhphmServer>(BaseParam{}, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::confirmCarNum(const IssuingOffice &office, const QString &code,
                                        Answer<AppvehxhConfirmResultData> result)
{
    Ticket ticket = ticketFor(office);
    if (!code.isEmpty())
        ticket.yzm = code;
    request<AppvehxhConfirmhphmServer>(ticket, std::move(result));
}

void ChooseCarNumManager::qrcodeChooseNum(const IssuingOffice &office, const QString &hphm, Answer<Picture> result)
{
    request<AppvehxhCreatebarServer>(AppvehxhCheckHphmParam{smallCar, hphm}, ticketFor(office), std::move(result));
}

void ChooseCarNumManager::getCgsList(const IssuingOffice &office, Answer<QList<AppvehxhgetXhDeptListResultData>> result)
{
    request<AppvehxhgetXhDeptListService>(AppvehxhgetXhDeptListParam{office.fzjg}, openTicketFor(office),
                                          std::move(result));
}

void ChooseCarNumManager::getHdList(const IssuingOffice &office, const AppvehxhGetHdListParam &query, int page,
                                    Answer<AppvehxhGetHdListResultData> result)
{
    Ticket ticket = openTicketFor(office);
    ticket.page = QString::number(page);
    ticket.size = "15";
    request<AppvehxhGetHdListServer>(query, ticket, std::move(result));
}
