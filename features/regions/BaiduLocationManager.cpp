#include "features/regions/BaiduLocationManager.h"

#include "platform/OpenUrl.h"

static const QString allowLocating = "无法获取你的位置信息。请到手机系统的[设置]->[隐私]->[定位服务]中打开定位服务，"
                                     "并允许畅途58858使用定位服务";

static QString errorText(GeocodeError error)
{
    static const QStringList texts = {
        {},          "检索词有岐义", "检索地址有岐义", "该城市不支持公交搜索", "不支持跨城市公交", "没有找到检索结果",
        "起终点太近"};
    return texts.value(int(error), "未知错误");
}

BaiduLocationManager &BaiduLocationManager::shareLocation()
{
    static BaiduLocationManager manager;
    return manager;
}

void BaiduLocationManager::getLocation(LocationReply reply)
{
    if (!waiting_.empty())
        return reply(current_, "定位中");
    awaitLocation(std::move(reply));
}

void BaiduLocationManager::awaitLocation(LocationReply reply)
{
    waiting_.push_back(std::move(reply));
    if (waiting_.size() == 1)
        locate([this](const Fix &fix) { located(fix); });
}

void BaiduLocationManager::awaitPosition(PositionReply reply)
{
    waitingForPosition_.push_back(std::move(reply));
    getLocation([](const auto &, const QString &) {});
}

void BaiduLocationManager::located(const Fix &fix)
{
    const auto tellAll = [callers = std::exchange(waiting_, {})](const auto &address, const QString &error) {
        for (const LocationReply &caller : callers)
            caller(address, error);
    };
    const QString error = fix.position ? QString() : fix.denied ? allowLocating : "定位失败";
    if (fix.position)
        place_ = fix.position;
    for (const PositionReply &caller : std::exchange(waitingForPosition_, {}))
        caller(fix.position, error);
    if (!fix.position)
        return tellAll(std::nullopt, error);
    if (coordinateReceiver_)
        coordinateReceiver_(*fix.position);
    findAddress(*fix.position, tellAll);
}

void BaiduLocationManager::findAddress(const Coordinate &position, const LocationReply &reply)
{
    const bool started = reverseGeocode(position, [this, reply](const Address &address, GeocodeError error) {
        if (error == GeocodeError::None)
            current_ = address;
        reply(address, errorText(error));
    });
    if (!started)
        reply({}, "地理反编码失败");
}

void BaiduLocationManager::getUserLocation(std::function<void(const Coordinate &)> receiver)
{
    coordinateReceiver_ = std::move(receiver);
    getLocation([](const auto &, const QString &) {});
}

bool BaiduLocationManager::showNavigation(const Coordinate &end)
{
    return openUrl(QString("geo:%1,%2").arg(end.latitude, 0, 'f', 6).arg(end.longitude, 0, 'f', 6));
}
