#include "sandbox/Drawings.h"
#include "sandbox/Handler.h"
#include "sandbox/World.h"

namespace sandbox {

static Answer summary(Call &call)
{
    World &world = call.state<World>();
    const QList<vehsData> vehicles = world.vehiclesOf(call.user);
    int recorded = 0, points = 0, unpaid = 0;
    for (const vehsData &vehicle : vehicles) {
        for (const Violation *violation : world.violationsOf(vehicle.hphm, Violation::Recorded)) {
            ++recorded;
            points += violation->points;
        }
        unpaid += int(world.violationsOf(vehicle.hphm, Violation::Decided).size());
    }
    QJsonObject data{{"vios", QJsonObject{{"surveilCount", QString::number(recorded)},
                                          {"surveilScore", QString::number(points)},
                                          {"vioCount", QString::number(unpaid)}}},
                     {"vehs", json::write(vehicles)}};
    if (const auto licence = world.licenceOf(call.user))
        data["drvs"] = toJson(*licence);
    return data;
}

namespace {

struct News
{
    QString title;
    int daysAgo;
    int scene; // none: no picture
    QString text;
};

constexpr int noScene = -1;

const QList<News> news = {
    {"晚霞里的长江大桥：晚高峰潮汐车道下周启用", 0, 0,
     "下周一起，大桥南北接线每个工作日17时至19时开放一条潮汐车道。请留意车道上方的信号灯：绿色箭头亮时方可驶入。"},
    {"雨天行车记住三句话：慢一点，灯打开，距离拉开", 1, 1,
     "路面湿滑时，刹车距离约为平时的两倍。请降低车速，打开近光灯，并与前车保持更远的距离。"},
    {"新能源号牌网上选号，五分钟办好", 2, 2,
     "在首页点“预选号牌”，填写车辆信息，即可自编或随机选取号牌。选中的号码为您保留到上牌当天。"},
    {"冬季山区公路提示：出发前看路况，备好防滑链", 4, 3,
     "气温降到零度以下后，背阴路段和桥面最先结冰。出发前请查看路况，并随车携带防滑链。"},
    {"六年内免检车辆也要领取检验标志", 6, noScene,
     "六年以内的非营运小型客车免于上线检测，但仍须每两年申领一次检验标志，可在首页点“补领合格标志”办理。"},
};

} // namespace

static Answer newsPicture(Call &call)
{
    return Answer::file(png(drawRoad(call.text("scene").toInt())));
}

static Answer newsPage(Call &call)
{
    const News item = news.value(call.text("bh").toInt());
    const QString picture =
        item.scene == noScene ? QString() : QString("<img src='picture?scene=%1' width='100%'>").arg(item.scene);
    return Answer::page(phonePage("<h2>" + item.title + "</h2>" + picture + "<p>" + item.text + "</p>"));
}

static Answer newsList(Call &call, qsizetype count)
{
    QJsonArray list;
    for (int index = 0; index < count; ++index) {
        const News &item = news[index];
        QJsonObject entry{{"bh", QString::number(index)},
                          {"cjsj", day(-item.daysAgo)},
                          {"xwbt", item.title},
                          {"xwlj", QString("/app/news/page?bh=%1").arg(index)}};
        if (item.scene != noScene)
            entry["xwtp"] = QString("http://%1/app/news/picture?scene=%2").arg(call.host).arg(item.scene);
        list.append(entry);
    }
    Answer answer = QJsonValue(list);
    answer.members["totalCount"] = QString::number(news.size());
    return answer;
}

static const Handler handlers[] = {
    {"/userinfo/appindex", summary},
    {"/sysquery/topHotnews", [](Call &call) { return newsList(call, 4); }, Access::Open},
    {"/sysquery/hotnews", [](Call &call) { return newsList(call, news.size()); }, Access::Open},
    {"news/picture", newsPicture, Access::Open},
    {"news/page", newsPage, Access::Open},
};

} // namespace sandbox
