#include "sandbox/Handler.h"

namespace sandbox {

// Provinces, cities and areas. Whose part a region is shows in its code: 320000 has 320100, which has 320102.
namespace {

struct Region
{
    QString code, name, office;
    double latitude = 0, longitude = 0; // of places that a phone can be in
};

// The national service knows every city; the platform of some provinces is still to come.
const QList<QString> openedProvinces = {"110000", "310000", "320000", "330000", "340000", "350000", "440000"};

// These keep a server of their own, with or without areas.
const QList<QString> citiesWithServer = {"320100", "320500", "330100", "440100", "440300"};

const QList<Region> regions = {
    {"110000", "北京市", "京A", 39.90, 116.41},
    {"310000", "上海市", "沪A", 31.23, 121.47},
    {"320000", "江苏省", "苏A"},
    {"320100", "南京市", "苏A", 32.06, 118.80},
    {"320102", "玄武区", "苏A"},
    {"320104", "秦淮区", "苏A"},
    {"320105", "建邺区", "苏A"},
    {"320106", "鼓楼区", "苏A"},
    {"320111", "浦口区", "苏A"},
    {"320113", "栖霞区", "苏A"},
    {"320114", "雨花台区", "苏A"},
    {"320115", "江宁区", "苏A"},
    {"320116", "六合区", "苏A"},
    {"320117", "溧水区", "苏A"},
    {"320118", "高淳区", "苏A"},
    {"320200", "无锡市", "苏B", 31.49, 120.31},
    {"320300", "徐州市", "苏C", 34.21, 117.28},
    {"320400", "常州市", "苏D", 31.81, 119.97},
    {"320500", "苏州市", "苏E", 31.30, 120.59},
    {"320505", "虎丘区", "苏E"},
    {"320506", "吴中区", "苏E"},
    {"320507", "相城区", "苏E"},
    {"320508", "姑苏区", "苏E"},
    {"320509", "吴江区", "苏E"},
    {"320581", "常熟市", "苏E"},
    {"320582", "张家港市", "苏E"},
    {"320583", "昆山市", "苏E"},
    {"320585", "太仓市", "苏E"},
    {"320600", "南通市", "苏F", 31.98, 120.89},
    {"320700", "连云港市", "苏G", 34.60, 119.22},
    {"320800", "淮安市", "苏H", 33.61, 119.02},
    {"320900", "盐城市", "苏J", 33.35, 120.16},
    {"321000", "扬州市", "苏K", 32.39, 119.41},
    {"321100", "镇江市", "苏L", 32.19, 119.43},
    {"321200", "泰州市", "苏M", 32.46, 119.92},
    {"321300", "宿迁市", "苏N", 33.96, 118.28},
    {"330000", "浙江省", "浙A"},
    {"330100", "杭州市", "浙A", 30.27, 120.16},
    {"330200", "宁波市", "浙B", 29.87, 121.54},
    {"330300", "温州市", "浙C", 28.00, 120.70},
    {"330400", "嘉兴市", "浙F", 30.75, 120.76},
    {"330500", "湖州市", "浙E", 30.89, 120.09},
    {"330600", "绍兴市", "浙D", 30.03, 120.58},
    {"330700", "金华市", "浙G", 29.08, 119.65},
    {"330800", "衢州市", "浙H", 28.94, 118.87},
    {"330900", "舟山市", "浙L", 29.99, 122.21},
    {"331000", "台州市", "浙J", 28.66, 121.42},
    {"331100", "丽水市", "浙K", 28.47, 119.92},
    {"340000", "安徽省", "皖A"},
    {"340100", "合肥市", "皖A", 31.82, 117.23},
    {"340200", "芜湖市", "皖B", 31.35, 118.43},
    {"340300", "蚌埠市", "皖C", 32.92, 117.39},
    {"340400", "淮南市", "皖D", 32.63, 117.00},
    {"340500", "马鞍山市", "皖E", 31.67, 118.51},
    {"340600", "淮北市", "皖F", 33.96, 116.80},
    {"340700", "铜陵市", "皖G", 30.94, 117.81},
    {"340800", "安庆市", "皖H", 30.54, 117.06},
    {"341000", "黄山市", "皖J", 29.71, 118.34},
    {"341100", "滁州市", "皖M", 32.30, 118.32},
    {"341200", "阜阳市", "皖K", 32.89, 115.81},
    {"341300", "宿州市", "皖L", 33.65, 116.96},
    {"341500", "六安市", "皖N", 31.73, 116.52},
    {"341600", "亳州市", "皖S", 33.84, 115.78},
    {"341700", "池州市", "皖R", 30.66, 117.49},
    {"341800", "宣城市", "皖P", 30.94, 118.76},
    {"350000", "福建省", "闽A"},
    {"350100", "福州市", "闽A", 26.07, 119.30},
    {"350200", "厦门市", "闽D", 24.48, 118.09},
    {"350300", "莆田市", "闽B", 25.45, 119.01},
    {"350400", "三明市", "闽G", 26.26, 117.64},
    {"350500", "泉州市", "闽C", 24.87, 118.68},
    {"350600", "漳州市", "闽E", 24.51, 117.65},
    {"350700", "南平市", "闽H", 26.64, 118.18},
    {"350800", "龙岩市", "闽F", 25.08, 117.02},
    {"350900", "宁德市", "闽J", 26.67, 119.55},
    {"440000", "广东省", "粤A"},
    {"440100", "广州市", "粤A", 23.13, 113.26},
    {"440103", "荔湾区", "粤A"},
    {"440104", "越秀区", "粤A"},
    {"440105", "海珠区", "粤A"},
    {"440106", "天河区", "粤A"},
    {"440111", "白云区", "粤A"},
    {"440112", "黄埔区", "粤A"},
    {"440113", "番禺区", "粤A"},
    {"440300", "深圳市", "粤B", 22.54, 114.06},
    {"440400", "珠海市", "粤C", 22.27, 113.58},
    {"440500", "汕头市", "粤D", 23.35, 116.68},
    {"440600", "佛山市", "粤E", 23.02, 113.12},
    {"441300", "惠州市", "粤L", 23.11, 114.42},
    {"441900", "东莞市", "粤S", 23.02, 113.75},
    {"442000", "中山市", "粤T", 22.52, 113.39},
    {"510000", "四川省", "川A"},
    {"510100", "成都市", "川A", 30.57, 104.07},
    {"540000", "西藏自治区", "藏A"},
    {"540100", "拉萨市", "藏A", 29.65, 91.14},
    {"610000", "陕西省", "陕A"},
    {"610100", "西安市", "陕A", 34.34, 108.94},
};

// Known to the post alone: the other capitals, and what they and some of the above consist of.
const QList<Region> postalRegions = {
    {"120100", "天津市"},    {"120101", "和平区"},     {"120102", "河东区"},     {"130100", "石家庄市"},
    {"130102", "长安区"},    {"130104", "桥西区"},     {"140100", "太原市"},     {"140105", "小店区"},
    {"140106", "迎泽区"},    {"150100", "呼和浩特市"}, {"150102", "新城区"},     {"150103", "回民区"},
    {"210100", "沈阳市"},    {"210102", "和平区"},     {"210103", "沈河区"},     {"220100", "长春市"},
    {"220102", "南关区"},    {"220103", "宽城区"},     {"230100", "哈尔滨市"},   {"230102", "道里区"},
    {"230103", "南岗区"},    {"310101", "黄浦区"},     {"310104", "徐汇区"},     {"330102", "上城区"},
    {"330105", "拱墅区"},    {"340102", "瑶海区"},     {"340103", "庐阳区"},     {"350102", "鼓楼区"},
    {"350103", "台江区"},    {"360100", "南昌市"},     {"360102", "东湖区"},     {"360103", "西湖区"},
    {"370100", "济南市"},    {"370102", "历下区"},     {"370103", "市中区"},     {"410100", "郑州市"},
    {"410102", "中原区"},    {"410103", "二七区"},     {"420100", "武汉市"},     {"420102", "江岸区"},
    {"420103", "江汉区"},    {"430100", "长沙市"},     {"430102", "芙蓉区"},     {"430103", "天心区"},
    {"450100", "南宁市"},    {"450102", "兴宁区"},     {"450103", "青秀区"},     {"460100", "海口市"},
    {"460105", "秀英区"},    {"460106", "龙华区"},     {"500100", "重庆市"},     {"500101", "万州区"},
    {"500103", "渝中区"},    {"510104", "锦江区"},     {"510105", "青羊区"},     {"520100", "贵阳市"},
    {"520102", "南明区"},    {"520103", "云岩区"},     {"530100", "昆明市"},     {"530102", "五华区"},
    {"530103", "盘龙区"},    {"540102", "城关区"},     {"540103", "堆龙德庆区"}, {"610102", "新城区"},
    {"610103", "碑林区"},    {"620100", "兰州市"},     {"620102", "城关区"},     {"620103", "七里河区"},
    {"630100", "西宁市"},    {"630102", "城东区"},     {"630103", "城中区"},     {"640100", "银川市"},
    {"640104", "兴庆区"},    {"640105", "西夏区"},     {"650100", "乌鲁木齐市"}, {"650102", "天山区"},
    {"650103", "沙依巴克区"}};

QString provinceOf(const QString &code)
{
    return code.left(2) + "0000";
}

// A province's parts end in "00", a city's begin like the city.
bool isPartOf(const Region &part, const QString &whole)
{
    if (part.code == whole)
        return false;
    if (whole.endsWith("0000"))
        return provinceOf(part.code) == whole && part.code.endsWith("00");
    return part.code.startsWith(whole.first(4));
}

QString serverOf(const Region &region, const Call &call)
{
    const bool ownServer = region.code.endsWith("0000") || citiesWithServer.contains(region.code);
    return ownServer ? call.provinceUrl : QString();
}

QJsonObject toRecord(const Region &region, const Call &call)
{
    return {{"csdm", region.code}, {"csmc", region.name}, {"fzjg", region.office}, {"ym", serverOf(region, call)}};
}

template<class Condition>
QJsonArray recordsWhere(const Call &call, Condition holds)
{
    QJsonArray records;
    for (const Region &region : regions)
        if (holds(region))
            records += toRecord(region, call);
    return records;
}

Answer provinces(Call &call)
{
    return QJsonValue(recordsWhere(call, [](const Region &region) { return openedProvinces.contains(region.code); }));
}

Answer parts(Call &call)
{
    const QString whole = call.text("sfdm");
    const QJsonArray found = recordsWhere(call, [&](const Region &region) { return isPartOf(region, whole); });
    return found.isEmpty() ? nothingFound() : Answer(QJsonValue(found));
}

// For the post a municipality is its own only city.
Answer divisions(Call &call)
{
    const QString whole = call.text("xzqh");
    const bool isProvince = whole.size() == 2;
    const QString code = isProvince ? whole + "0000" : whole;
    QJsonArray found;
    for (const Region &region : regions + postalRegions) {
        if (isPartOf(region, code))
            found += QJsonObject{{"key", region.code}, {"value", region.name}};
        else if (isProvince && region.code == code && region.latitude != 0)
            found += QJsonObject{{"key", whole + "0100"}, {"value", region.name}};
    }
    return QJsonValue(found);
}

// Cities are named without the "市" at their end.
const Region *cityNamed(const QString &name)
{
    const auto city = std::ranges::find_if(regions, [&](const Region &region) {
        return region.latitude != 0 && !name.isEmpty() && region.name.startsWith(name);
    });
    return city != regions.end() ? &*city : nullptr;
}

// A province knows its own cities best: the national service refers to those of Anhui's server.
Answer cityByPosition(Call &call)
{
    const Region *city = cityNamed(call.text("csmc"));
    if (!city || !openedProvinces.contains(provinceOf(city->code)))
        return QJsonObject{{"state", "0"}};
    QJsonObject record = toRecord(*city, call);
    record["ym"] = call.provinceUrl;
    record["state"] = city->code.startsWith("34") ? "1" : "0";
    return record;
}

Answer cityByPositionNext(Call &call)
{
    const Region *city = cityNamed(call.text("csmc"));
    return city ? QJsonObject{{"csmc", city->name}, {"fzjg", city->office}, {"ym", call.provinceUrl}} : nothingFound();
}

Answer addressOf(Call &call)
{
    const double latitude = call.data["latitude"].toDouble(), longitude = call.data["longitude"].toDouble();
    const auto distance = [=](const Region &region) {
        return region.latitude != 0 ? std::hypot(region.latitude - latitude, region.longitude - longitude) : 1000;
    };
    constexpr double farthest = 2; // degrees
    const Region &city = *std::ranges::min_element(regions, {}, distance);
    if (distance(city) > farthest)
        return nothingFound();
    const QString province = std::ranges::find(regions, provinceOf(city.code), &Region::code)->name;
    return QJsonObject{
        {"province", province}, {"city", city.name}, {"address", province + (province != city.name ? city.name : "")}};
}

const Handler handlers[] = {
    {"/useraddress/subcity", divisions},
    {"/user/getprocity", provinces, Access::Open},
    {"/user/getDetailcity", parts, Access::Open},
    {"/user/getCityByPosition", cityByPosition, Access::Open},
    {"/user/getCityByPositionNext", cityByPositionNext, Access::Open},
    {"/map/reverseGeocode", addressOf, Access::Open},
};

} // namespace

} // namespace sandbox
