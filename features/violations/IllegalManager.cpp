#include "features/violations/IllegalManager.h"

#include "ui/Text.h"

namespace {

struct SurveilIndexParam
{
    QString hphm;
};
BOOST_DESCRIBE_STRUCT(SurveilIndexParam, (), (hphm))

struct SurveilProcessVehParam
{
    QString hphm, hpzl;
};
BOOST_DESCRIBE_STRUCT(SurveilProcessVehParam, (), (hphm, hpzl))

struct SurveilListParam
{
    QString hphm, hpzl;
    QString sfbd; // "1": of the car's own region; "2": of all others
};
BOOST_DESCRIBE_STRUCT(SurveilListParam, (), (hphm, hpzl, sfbd))

struct SurveilCheckplclParam
{
    QString xhs; // the numbers of the records, with commas between
    QString fzjg, hphm, hpzl;
};
BOOST_DESCRIBE_STRUCT(SurveilCheckplclParam, (), (xhs, fzjg, hphm, hpzl))

struct SurveilDetailParam
{
    QString xh;
};
BOOST_DESCRIBE_STRUCT(SurveilDetailParam, (), (xh))

struct SurveilWcbjkParam
{
    QString cashierxh;
};
BOOST_DESCRIBE_STRUCT(SurveilWcbjkParam, (), (cashierxh))

struct SurveilJDSParam
{
    QString ddh, jdsbh;
};
BOOST_DESCRIBE_STRUCT(SurveilJDSParam, (), (ddh, jdsbh))

struct BankOutletParam
{
    QString wdlxdm;
};
BOOST_DESCRIBE_STRUCT(BankOutletParam, (), (wdlxdm))

struct AllViosOneVehParam
{
    QString hphm, hpzl, wfzt;
};
BOOST_DESCRIBE_STRUCT(AllViosOneVehParam, (), (hphm, hpzl, wfzt))

struct VehVioStateParam
{
    QString hphm, hpzl, year;
};
BOOST_DESCRIBE_STRUCT(VehVioStateParam, (), (hphm, hpzl, year))

constexpr ShownAt violations{"违法列表", notify<"reloadMyIllega", "kReloadHomeData">};
struct SurveilWcbjkServer : Submission<"/surveil/wcbjk", "违法处理", violations, IllegalOrderData>
{
    static constexpr bool needsData = false; // the violations are handled all the same
};
// clang-format off
struct SurveilIndexServer       : Service<"/surveil/index", QList<IllegalCarModel>> {};
struct SurveilProcessVehServer  : Service<"/surveil/processVeh"> {};
struct SurveilListServer        : Service<"/surveil/list", IllegalRecordListModel> {};
struct SurveilCheckplclServer   : Service<"/surveil/checkplcl"> {};
struct SurveilDetailServer      : Service<"/surveil/detail", IllegalRecordDetailModel> {};
struct SurveilConfirmServer     : Service<"/surveil/confirm", IllegalRecordConfirmDataModel> {};
struct SurveilPhoneCode         : Service<"/vio/sjhm"> {};
struct SurveilProcessListServer : Service<"/surveil/processList", QList<IllegalOrderHistoryData>> {};
struct SurveilJDS               : Service<"/surveil/jdsDetail", IllegalJDSData> { static constexpr bool needsData = true; };
struct SurveilJDSMa             : Service<"/surveil/jdsQrCode", Picture> {};
struct BankOutletServer         : Service<"/map/wdlb", QList<BankOutletsData>> {};
struct AllViosOneVehService     : BufferService<"/uservio/allViosOneVeh", AllVioOneVehData> {};
struct VehVioStateService       : Service<"/uservio/viosta", VehVioStateData> {};
struct ViostaDetailServer       : Service<"/uservio/viosta/detail", QList<ViostaDetailResultData>> {};
// clang-format on

Ticket handlingTicket(const QString &office)
{
    return {.businessType = "3", .businessTypeFzjg = office};
}

/// Both numbers or none: one alone names no decision.
SurveilJDSParam decision(const QString &ddh, const QString &jdsbh)
{
    return ddh.isEmpty() || jdsbh.isEmpty() ? SurveilJDSParam() : SurveilJDSParam{ddh, jdsbh};
}

/// A refusal is told in our own words. Somebody who has to sign in again hears nothing.
Reply<MyVioResultModel> merged(const Reply<AllVioOneVehData> &answer)
{
    const bool isRefused = answer.codeIndex != ResultCodeList::TransportFailure && answer.code != addresseeGone;
    if (!answer.ok() && isRefused)
        return BaseServer::fixedReply<MyVioResultModel>(ResultCodeList::NetworkTrouble);
    auto reply = BaseServer::replyTo<MyVioResultModel>(answer);
    reply.data = MyVioResultModel::of(answer.data);
    return reply;
}

} // namespace

void IllegalManager::getIllegalCarListByCarNumber(const QString &hphm, Answer<QList<IllegalCarModel>> result)
{
    request<SurveilIndexServer>(SurveilIndexParam{validOr(hphm, {})}, std::move(result));
}

void IllegalManager::verifyIllegalCar(const IllegalCarModel &car, Answer<Nothing> result)
{
    request<SurveilProcessVehServer>(SurveilProcessVehParam{car.hphm, car.hpzl}, std::move(result));
}

void IllegalManager::getIllegalRecordsByCar(const IllegalCarModel &car, int page, int size, bool isLocal,
                                            Answer<IllegalRecordListModel> result)
{
    Ticket ticket = handlingTicket(car.fzjg);
    ticket.page = QString::number(page);
    ticket.size = QString::number(size);
    request<SurveilListServer>(SurveilListParam{car.hphm, car.hpzl, isLocal ? "1" : "2"}, ticket, std::move(result));
}

void IllegalManager::getIllegalRecordDetail(const IllegalRecordModel &record, Answer<IllegalRecordDetailModel> result)
{
    request<SurveilDetailServer>(SurveilDetailParam{record.xh}, handlingTicket(record.bdfzjg), std::move(result));
}

void IllegalManager::verifyIllegalRecords(const QList<IllegalRecordModel> &records, const IllegalCarModel &car,
                                          Answer<Nothing> result)
{
    QStringList numbers;
    for (const IllegalRecordModel &record : records)
        numbers.append(record.xh);
    request<SurveilCheckplclServer>(
        SurveilCheckplclParam{numbers.join(','), records.value(0).bdfzjg, car.hphm, car.hpzl}, std::move(result));
}

void IllegalManager::confirmIllegalRecordSubmitFzjg(const QString &bdfzjg, Answer<IllegalRecordConfirmDataModel> result)
{
    const auto answered = [result = std::move(result)](const Reply<IllegalRecordConfirmDataModel> &reply) {
        const bool isVoid = reply.ok() && reply.data.list.isEmpty(); // nobody can confirm nothing
        result(isVoid ? BaseServer::fixedReply<IllegalRecordConfirmDataModel>(ResultCodeList::UnknownData) : reply);
    };
    request<SurveilConfirmServer>(handlingTicket(bdfzjg), answered);
}

void IllegalManager::getPhoneCode(const QString &bdfzjg, Answer<Nothing> result)
{
    request<SurveilPhoneCode>(handlingTicket(bdfzjg), std::move(result));
}

void IllegalManager::generateIllegalsOrderVerifyCode(const QString &code, const QString &bdfzjg,
                                                     const QString &cashierxh, Answer<IllegalOrderData> result)
{
    Ticket ticket = handlingTicket(bdfzjg);
    ticket.yzm = validOr(code, {});
    if (isValid(cashierxh))
        ticket.data = jsonText(SurveilWcbjkParam{cashierxh});
    request<SurveilWcbjkServer>(ticket, std::move(result));
}

void IllegalManager::getIllegalOrderHistoryBy(const IllegalCarModel &car, Answer<QList<IllegalOrderHistoryData>> result)
{
    request<SurveilProcessListServer>(SurveilProcessVehParam{car.hphm, car.hpzl}, std::move(result));
}

void IllegalManager::getJDSByOrderID(const QString &ddh, const QString &jdsbh, Answer<IllegalJDSData> result)
{
    request<SurveilJDS>(decision(ddh, jdsbh), std::move(result));
}

void IllegalManager::getJDSMaByOrderID(const QString &ddh, const QString &jdsbh, Answer<Picture> result)
{
    request<SurveilJDSMa>(decision(ddh, jdsbh), std::move(result));
}

void IllegalManager::getBankOutletsByTypeID(const QString &wdlxdm, const QString &fzjg,
                                            Answer<QList<BankOutletsData>> result)
{
    request<BankOutletServer>(BankOutletParam{validOr(wdlxdm, {})}, Ticket{.businessTypeFzjg = fzjg},
                              std::move(result));
}

void IllegalManager::getAllViosOneVehBy(const QString &hphm, const QString &hpzl, const QString &wfzt,
                                        Answer<MyVioResultModel> result)
{
    request<AllViosOneVehService>(AllViosOneVehParam{hphm, hpzl, wfzt.isEmpty() ? "0" : wfzt},
                                  Ticket{.page = "0", .size = "0"},
                                  [result = std::move(result)](const auto &answer) { result(merged(answer)); });
}

void IllegalManager::illegalStatistics(const QString &hphm, const QString &hpzl, int year,
                                       Answer<VehVioStateData> result)
{
    request<VehVioStateService>(VehVioStateParam{hphm, hpzl, QString::number(year)}, Ticket{.page = "0", .size = "10"},
                                std::move(result));
}

void IllegalManager::illeStatisticsDetail(const ViostaDetailParam &param, Answer<QList<ViostaDetailResultData>> result)
{
    request<ViostaDetailServer>(param, Ticket{.page = "0", .size = "10000"}, std::move(result)); // all of them
}
