#include "features/home/HomeManager.h"

#include "core/HTTPClientManager.h"
#include "core/MessageDBManager.h"
#include "platform/NotificationCenter.h"
#include "ui/Text.h"

namespace {

struct HomeInfoService : BufferService<"/userinfo/appindex", HomeInfoResultData>
{
    static constexpr bool needsData = true;
};

bool hasSummary()
{
    const auto kept = BaseBuffer::getBufferData<HomeInfoResultData>();
    return kept && json::isSet(*kept);
}

void keep(const HomeInfoResultData &summary)
{
    SecurityAuth &session = SecurityAuth::shared();
    session.knowsBindings = true;
    session.currentCarArray = summary.vehs;
    session.setDriverData(summary.drvs);
    NotificationCenter::shared().post("CarOrDriverChanged", summary);
}

QString numberOr0(const QString &text)
{
    return text.isNull() ? "0" : text;
}

QString sum(const QList<std::shared_ptr<vehsData>> &vehicles, QString vehsData::*count)
{
    return QString::number(
        std::accumulate(vehicles.begin(), vehicles.end(), qint64(0),
                        [&](qint64 total, const auto &vehicle) { return total + integerValue((*vehicle).*count); }));
}

} // namespace

void HomeManager::home(bool needUpdate, Answer<Nothing> result)
{
    if (needUpdate)
        ++asked_;
    const bool keptWillDo = (!needUpdate || !HTTPClientManager::shared().isNetOnLine()) && hasSummary();
    const auto arrived = [=, this, mine = asked_](const Reply<HomeInfoResultData> &reply) {
        if (reply.ok() && mine >= kept_) {
            if (!keptWillDo)
                kept_ = mine;
            keep(reply.data);
        }
        result(BaseServer::replyTo<Nothing>(reply));
    };
    if (keptWillDo)
        answerFromCache<HomeInfoResultData>(arrived);
    else
        request<HomeInfoService>(BaseParam{}, Ticket{.page = "0", .size = "0"}, arrived);
}

void HomeManager::forgetSummary()
{
    kept_ = ++asked_;
    BaseBuffer::save(HomeInfoResultData());
    SecurityAuth::shared().forgetBindings();
}

MyMessageModel HomeManager::messages()
{
    MyMessageModel model;
    for (const PushMessageEntity &message : MessageDBManager::sharedInstance().readMessage()) {
        model.messages.append(ArticleModel::of(message));
        model.unReadCount += !message.isReaded;
    }
    return model;
}

MyHomeModel MyHomeModel::of(const HomeInfoResultData &summary)
{
    const drvsData licence = summary.drvs ? *summary.drvs : drvsData();
    const viosData violations = summary.vios ? *summary.vios : viosData();
    return {.carCount = QString::number(summary.vehs.size()),
            .carWaittingCount = sum(summary.vehs, &vehsData::dbsl),
            .carOverdueCount = sum(summary.vehs, &vehsData::yqsl),
            .ljjf = numberOr0(licence.ljjf),
            .dbsl = numberOr0(licence.dbsl),
            .yqsl = numberOr0(licence.yqsl),
            .surveilCount = numberOr0(violations.surveilCount),
            .surveilScore = numberOr0(violations.surveilScore),
            .vioCount = numberOr0(violations.vioCount)};
}
