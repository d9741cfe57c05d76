#include "features/exam_booking/ExamManager.h"

#include "features/exam_booking/exam_booking.h"
#include "ui/Business.h"
#include "ui/Text.h"

namespace {

constexpr ShownAt bookings{"首页“考试预约”", notify<"kReloadExamBookings">};

/// A booking can't go on without this answer.
template<Path path, class Data>
struct StepService : Service<path, Data>
{
    static constexpr bool needsData = true;
};
// clang-format off
struct KSYYGetCityListService : Service<"/ydyy/getyycity", ExamCheckCityListData> {};

struct YyInitYyQueryService : StepService<"/yy/initYyQuery", ExamCheckResultData> {};
struct KSYYCheckYDService   : StepService<"/ydyy/checkydyy", ExamCheckResultData> {};

struct ExamConfirmService   : StepService<"/yy/comfirmInfo", ExamConfirmResultData> {};
struct KSYYConfirmYDService : StepService<"/ydyy/comfirmInfo", ExamConfirmResultData> {};

struct ExamModeInfoService  : Service<"/yy/getExamModeInfo", ExamSitesResultData> {};
struct KSYYYDGetSiteService : Service<"/ydyy/getYdExamModeInfo", ExamSitesResultData> {};

struct ExamDetailInfoService : StepService<"/yy/getExamDetailInfo", ExamCalendarResultData> {};
struct KSYYYDGetDateService  : StepService<"/ydyy/getYdExamDetailInfo", ExamCalendarResultData> {};

struct YySaveDrvZdYyService : Submission<"/yy/saveDrvZdYy", "考试预约", bookings> {};
struct KSYYYDSaveService    : Submission<"/ydyy/saveYdZdKsyy", "考试预约", bookings> {};

struct InitQxyyQueryService     : Service<"/qxyy/initQxyyQuery"> {};
struct KSYYYDCancelCheckService : Service<"/qxyy/yd/initQxyyQuery"> {};
struct SaveDrvQxyyService       : Contested<Submission<"/qxyy/saveDrvQxyy", "取消预约", bookings>> {};
struct KSYYYDCancelService      : Contested<Submission<"/qxyy/yd/saveDrvQxyy", "取消预约", bookings>> {};

struct PingjiaService   : Submission<"/yy/commitpjxx", "考试评价", bookings> {};
struct PreaprintService : StepService<"/process/preaprint", PreaprintResultData> {};
struct PingzbookService : Service<"/process/preaQCode", Picture> {};
// clang-format on

struct YdfzjgParam
{
    QString ydfzjg;
};
BOOST_DESCRIBE_STRUCT(YdfzjgParam, (), (ydfzjg))

struct YYGetZdKsxxParam
{
    QString kskm, startTime, endTime;
    QString ksdd, ksddmc, ksqy, ksfs;
};
BOOST_DESCRIBE_STRUCT(YYGetZdKsxxParam, (), (kskm, startTime, endTime, ksdd, ksddmc, ksqy, ksfs))

struct YySaveDrvZdYyParam
{
    QString kskm, ksdd, yyfs, ksqy, ksfs;
    QStringList ykrqAndkscc; // the plans of the chosen sessions
    QString startTime, endTime;
};
BOOST_DESCRIBE_STRUCT(YySaveDrvZdYyParam, (), (kskm, ksdd, yyfs, ksqy, ksfs, ykrqAndkscc, startTime, endTime))

struct YySaveDrvZdYyYDParam
{
    QString ykrqAndkscc; // the same, with "#" between them
};
BOOST_DESCRIBE_STRUCT(YySaveDrvZdYyYDParam, (), (ykrqAndkscc))

struct SaveDrvQxyyParam
{
    QString wwlsh, fzjg, ydfzjg;
};
BOOST_DESCRIBE_STRUCT(SaveDrvQxyyParam, (), (wwlsh, fzjg, ydfzjg))

struct PingjiaParam
{
    QList<PingjiaModel> pjList;
};
BOOST_DESCRIBE_STRUCT(PingjiaParam, (), (pjList))

struct PingzbookParam
{
    QString lsh, kskm;
};
BOOST_DESCRIBE_STRUCT(PingzbookParam, (), (lsh, kskm))

const QString local = businessOf(BusinessStyle::ExamBooking).gnid,
              outOfTown = businessOf(BusinessStyle::OutOfTownExamBooking).gnid;

/// Asks the service for the booking's kind.
template<class Local, class OutOfTown>
void ask(const ExamModel &booking, const auto &param, Ticket ticket, Answer<typename Local::Data> result)
{
    ticket.gnid = booking.isYDYY ? outOfTown : local;
    if (booking.isYDYY)
        request<OutOfTown>(param, ticket, std::move(result));
    else
        request<Local>(param, ticket, std::move(result));
}

QString modeOf(const ExamModel &booking)
{
    return booking.ksfsIndex == ExamModel::ByArea ? "2" : "1";
}

QStringList plansOf(const ExamModel &booking)
{
    QStringList plans;
    for (const ExamTable &day : booking.ykrqAndksccArray)
        for (const ksccData &session : day.grids)
            plans << session.jhxh;
    return plans;
}

Ticket ticketOf(const ExamVoucher &voucher)
{
    return {.businessType = voucher.businessType, .businessTypeFzjg = voucher.fzjg};
}

} // namespace

void ExamManager::getKSYYCityList(Answer<ExamCheckCityListData> result)
{
    request<KSYYGetCityListService>(Ticket{}, std::move(result));
}

void ExamManager::examInitCheck(const ExamModel &booking, Answer<ExamCheckResultData> result)
{
    if (booking.isYDYY)
        request<KSYYCheckYDService>(YdfzjgParam{validOr(booking.fzjg(), {})}, std::move(result));
    else
        request<YyInitYyQueryService>(BaseParam{}, Ticket{.gnid = local}, std::move(result));
}

void ExamManager::examApplyConfirm(const ExamModel &booking, Answer<ExamConfirmResultData> result)
{
    Ticket ticket;
    if (!booking.isYDYY)
        ticket.businessTypeFzjg = booking.fzjg();
    ask<ExamConfirmService, KSYYConfirmYDService>(booking, BaseParam{}, ticket, std::move(result));
}

void ExamManager::examGetSites(const ExamModel &booking, Answer<ExamSitesResultData> result)
{
    Ticket ticket;
    if (!booking.isYDYY)
        ticket.encType = Ticket::deviceKeys;
    ask<ExamModeInfoService, KSYYYDGetSiteService>(booking, BaseParam{}, ticket, std::move(result));
}

void ExamManager::getApplyExaminationRoom(const ExamModel &booking, Answer<ExamCalendarResultData> result)
{
    YYGetZdKsxxParam param{.kskm = booking.subject().sysCodeVo.dmz, .ksdd = booking.ksdd};
    if (booking.isYDYY) {
        param.ksddmc = booking.ksccDescription;
    } else {
        param.startTime = booking.examSitesResultData.time.mintime;
        param.endTime = booking.examSitesResultData.time.maxtime;
        param.ksqy = booking.ksqydm;
        param.ksfs = modeOf(booking);
    }
    ask<ExamDetailInfoService, KSYYYDGetDateService>(booking, param, {}, std::move(result));
}

void ExamManager::saveApplyTestStation(const ExamModel &booking, const QString &code, Answer<Nothing> result)
{
    if (booking.isYDYY)
        return request<KSYYYDSaveService>(YySaveDrvZdYyYDParam{plansOf(booking).join('#')},
                                          Ticket{.yzm = code, .gnid = outOfTown}, std::move(result));
    const YySaveDrvZdYyParam param{.kskm = booking.subject().sysCodeVo.dmz,
                                   .ksdd = booking.ksdd,
                                   .yyfs = booking.yyfs,
                                   .ksqy = booking.ksqydm,
                                   .ksfs = modeOf(booking),
                                   .ykrqAndkscc = booking.yyfs == u"1" ? plansOf(booking) : QStringList(),
                                   .startTime = booking.examSitesResultData.time.mintime,
                                   .endTime = booking.examSitesResultData.time.maxtime};
    request<YySaveDrvZdYyService>(param, Ticket{.yzm = code, .gnid = local}, std::move(result));
}

void ExamManager::cancelApplyExam(const ExamResult &booked, const QString &fzjg, Answer<Nothing> result)
{
    if (booked.bs == ExamResult::OutOfTown)
        request<KSYYYDCancelCheckService>(
            SaveDrvQxyyParam{.wwlsh = validOr(booked.wwlsh, {}), .ydfzjg = validOr(booked.yyfzjg, {})},
            std::move(result));
    else
        request<InitQxyyQueryService>(BaseParam{}, Ticket{.businessTypeFzjg = fzjg}, std::move(result));
}

void ExamManager::cancelExamSave(const ExamResult &booked, const QString &code, Answer<Nothing> result)
{
    if (booked.bs == ExamResult::OutOfTown)
        request<KSYYYDCancelService>(
            SaveDrvQxyyParam{.wwlsh = booked.wwlsh, .fzjg = booked.fzjg, .ydfzjg = booked.yyfzjg},
            Ticket{.yzm = code, .gnid = booked.cancellation()}, std::move(result));
    else
        request<SaveDrvQxyyService>(SaveDrvQxyyParam{.wwlsh = filterValidStr(booked.wwlsh)}, Ticket{.yzm = code},
                                    std::move(result));
}

void ExamManager::pingjia(const QList<PingjiaModel> &evaluations, Answer<Nothing> result)
{
    request<PingjiaService>(PingjiaParam{evaluations}, std::move(result));
}

void ExamManager::getPingzbook(const QString &lsh, const QString &kskm, Answer<Picture> result)
{
    request<PingzbookService>(PingzbookParam{lsh, kskm}, std::move(result));
}

void ExamManager::fetchExamReceipt(const ExamVoucher &voucher, Answer<PreaprintResultData> result)
{
    request<PreaprintService>(PingzbookParam{voucher.lsh, voucher.kskm}, ticketOf(voucher), std::move(result));
}

void ExamManager::fetchExamReceiptPic(const ExamVoucher &voucher, Answer<Picture> result)
{
    request<PingzbookService>(PingzbookParam{voucher.lsh, voucher.kskm}, ticketOf(voucher), std::move(result));
}
