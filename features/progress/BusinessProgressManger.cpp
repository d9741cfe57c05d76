#include "features/progress/BusinessProgressManger.h"

#include "ui/Dates.h"

namespace {

struct GetProcessListResultData
{
    QList<GetProcessResultDataPro> pros;
};
BOOST_DESCRIBE_STRUCT(GetProcessListResultData, (), (pros))

struct PlacesiteResultData
{
    QString wdmc, lxdz, lxdh, gzsjfw, ywfw, gps;
};
BOOST_DESCRIBE_STRUCT(PlacesiteResultData, (), (wdmc, lxdz, lxdh, gzsjfw, ywfw, gps))

struct GetProcessTracesResultData
{
    QList<GetProcessTracesResultTraces> traces;
};
BOOST_DESCRIBE_STRUCT(GetProcessTracesResultData, (), (traces))

/// Names an application.
struct GetProcessParam
{
    QString wwlsh, ywlb;
};
BOOST_DESCRIBE_STRUCT(GetProcessParam, (), (wwlsh, ywlb))

struct PlacesiteParam
{
    QString wddm;
};
BOOST_DESCRIBE_STRUCT(PlacesiteParam, (), (wddm))

struct GetProcessTracesParam
{
    QString kddh;
};
BOOST_DESCRIBE_STRUCT(GetProcessTracesParam, (), (kddh))

struct YqprintParam
{
    QString wwlsh;
};
BOOST_DESCRIBE_STRUCT(YqprintParam, (), (wwlsh))

struct ProcessGetVoiInfoParam
{
    QString ddh;
};
BOOST_DESCRIBE_STRUCT(ProcessGetVoiInfoParam, (), (ddh))

// clang-format off
struct GetProcessListService : BufferService<"/process/getProcessList", GetProcessListResultData> {};
struct GetProcessService : Service<"/process/getProcess", BusinessProgressDetailModel> {};
struct PlacesiteService : Service<"/map/placesite", PlacesiteResultData> {};
struct GetProcessTracesService : Service<"/process/getProcessTraces", GetProcessTracesResultData> {};
struct YqprintService : Service<"/process/yqprint", YqprintResultData> {};
struct ProcessGetVoiInfoServer : Service<"/process/getVoiInfo", ProcessGetVoiInfoResultData> {};
struct GetAcceptanceCertServer : Service<"/process/getAcceptanceCert", GetAcceptanceCertResultData> {};
struct GetAcceptanceCertPicServer : Service<"/process/getAcceptanceCertPic", Picture> {};
// clang-format on

Ticket ticketFor(const FiledApplication &application)
{
    return {.businessType = application.businessType, .businessTypeFzjg = application.fzjg};
}

GetProcessParam paramOf(const GetProcessResultDataPro &application)
{
    return {application.wwlsh, application.ywlb};
}

/// Without a time that can be read an application is older than all others.
qint64 timeOf(const GetProcessResultDataPro &application)
{
    const QDateTime time = dateFromString(application.sqsj);
    return time.isValid() ? time.toSecsSinceEpoch() : std::numeric_limits<qint64>::min();
}

} // namespace

void BusinessProgressManger::fetchProgressList(const QString &fzjg, bool fromCache,
                                               Answer<QList<GetProcessResultDataPro>> result)
{
    const auto newestFirst = [](const GetProcessListResultData &data) {
        std::multimap<qint64, GetProcessResultDataPro, std::greater<>> byTime; // so that each time is read once
        for (const GetProcessResultDataPro &application : data.pros)
            byTime.emplace(timeOf(application), application);
        QList<GetProcessResultDataPro> applications;
        for (const auto &[time, application] : byTime)
            applications << application;
        return applications;
    };
    Ticket ticket{.businessType = "4", .businessTypeFzjg = fzjg, .cacheScope = fzjg};
    if (fromCache)
        ticket.loadCache = "1";
    request<GetProcessListService>(BaseParam{}, ticket,
                                   converted<GetProcessListResultData>(std::move(result), newestFirst));
}

void BusinessProgressManger::fetchProgressDetail(const FiledApplication &application,
                                                 Answer<BusinessProgressDetailModel> result)
{
    const auto asAskedFor = [application](BusinessProgressDetailModel model) {
        model.filed = application;
        return model;
    };
    request<GetProcessService>(GetProcessParam{application.wwlsh, application.ywlb}, ticketFor(application),
                               converted<BusinessProgressDetailModel>(std::move(result), asAskedFor));
}

void BusinessProgressManger::fetchSelctedIllegal(const FiledApplication &order,
                                                 Answer<ProcessGetVoiInfoResultData> result)
{
    request<ProcessGetVoiInfoServer>(ProcessGetVoiInfoParam{order.wwlsh}, ticketFor(order), std::move(result));
}

void BusinessProgressManger::fetchStationDetail(const BusinessProgressDetailModel &model, Answer<DirectoryModel> result)
{
    const auto asPlace = [](const PlacesiteResultData &station) {
        return DirectoryModel::of({.wdmc = station.wdmc,
                                   .lxdz = station.lxdz,
                                   .lxdh = station.lxdh,
                                   .gzsjfw = station.gzsjfw,
                                   .ywfwms = station.ywfw,
                                   .gps = station.gps});
    };
    request<PlacesiteService>(PlacesiteParam{model.pro.wddm}, ticketFor(model.filed),
                              converted<PlacesiteResultData>(std::move(result), asPlace));
}

void BusinessProgressManger::fetchMailProgress(const BusinessProgressDetailModel &model,
                                               Answer<QList<GetProcessTracesResultTraces>> result)
{
    request<GetProcessTracesService>(
        GetProcessTracesParam{model.pro.kddh}, ticketFor(model.filed),
        converted<GetProcessTracesResultData>(std::move(result), &GetProcessTracesResultData::traces));
}

void BusinessProgressManger::fetchBusinessReceipt(const BusinessProgressDetailModel &model,
                                                  Answer<YqprintResultData> result)
{
    Ticket ticket = ticketFor(model.filed);
    ticket.gnid = model.pro.gnid;
    request<YqprintService>(YqprintParam{model.pro.wwlsh}, ticket, std::move(result));
}

void BusinessProgressManger::processGetAcceptanceCert(const BusinessProgressDetailModel &model,
                                                      Answer<GetAcceptanceCertResultData> result)
{
    request<GetAcceptanceCertServer>(paramOf(model.pro), ticketFor(model.filed), std::move(result));
}

void BusinessProgressManger::processGetAcceptanceCertPic(const BusinessProgressDetailModel &model,
                                                         Answer<Picture> result)
{
    request<GetAcceptanceCertPicServer>(paramOf(model.pro), ticketFor(model.filed), std::move(result));
}
