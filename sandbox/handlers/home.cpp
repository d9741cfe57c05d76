#include "sandbox/Garages.h"
#include "sandbox/Handler.h"

#include <QtCore/QBuffer>
#include <QtGui/QImage>
#include <QtGui/QPainter>
#include <QtGui/QPainterPath>

namespace sandbox {

static QString day(int daysFromNow)
{
    return QDate::currentDate().addDays(daysFromNow).toString("yyyy-MM-dd");
}

Garages::Garages()
{
    const vehsData car{.hpzl = "02",
                       .hpzlStr = "小型汽车",
                       .hphm = "苏A8Q66D",
                       .dbsl = "1",
                       .yqsl = "0",
                       .ztStr = "正常",
                       .yxqz = day(52),
                       .owner = "1",
                       .xszt = "A",
                       .serviceMessage = {{.ywlx = "1002", .ywlxmc = "检验预约", .ywzt = "1", .blywmc = "检验预约"}},
                       .fzjg = "苏A",
                       .xh = "32010000123456",
                       .qzbfqz = "2099-12-31",
                       .syr = "李小雨"};
    vehsData greenCar = car, motorcycle = car, parentsCar = car;
    greenCar.hpzl = "52";
    greenCar.hpzlStr = "小型新能源汽车";
    greenCar.hphm = "苏AD12345";
    greenCar.dbsl = "0";
    greenCar.yxqz = day(611);
    greenCar.serviceMessage.clear();
    greenCar.xh = "32010000234567";
    motorcycle.hpzl = "07";
    motorcycle.hpzlStr = "普通摩托车";
    motorcycle.hphm = "苏A5K73";
    motorcycle.dbsl = "0";
    motorcycle.yqsl = "1";
    motorcycle.ztStr = "逾期未检验";
    motorcycle.yxqz = day(-40);
    motorcycle.serviceMessage.first().ywzt = "2";
    motorcycle.xh = "32010000345678";
    parentsCar.hphm = "苏E7W208";
    parentsCar.dbsl = "0";
    parentsCar.yxqz = day(203);
    parentsCar.owner = "0";
    parentsCar.serviceMessage.clear();
    parentsCar.fzjg = "苏E";
    parentsCar.xh = "32050000456789";
    parentsCar.syr = "李建平";

    const drvsData licence{
        .sfzmhm = "320106198511234023",
        .ljjf = "3",
        .dbsl = "1",
        .yqsl = "0",
        .xszt = "A",
        .serviceMessages = {{.ywlx = "2009", .ywlxmc = "期满换证", .ywzt = "1", .blywmc = "期满换证"}},
        .yxqz = day(75),
        .syrq = day(410),
        .syyxqz = day(410),
        .gxsj = day(0) + " 06:30:00",
        .zjcx = "C1",
        .qfrq = day(128),
        .ztStr = "正常",
        .dabh = "320100123456",
        .fzjg = "苏A"};
    byUser["320106198511234023"] = {.vehicles = {car, greenCar, motorcycle, parentsCar},
                                    .licence = licence,
                                    .violations = 2,
                                    .points = 3,
                                    .unpaid = 1};

    vehsData onlyCar = greenCar;
    onlyCar.hphm = "粤BD66888";
    onlyCar.fzjg = "粤B";
    onlyCar.syr = "陈晓明";
    drvsData fullLicence = licence;
    fullLicence.sfzmhm = "440305199208152312";
    fullLicence.ljjf = "9";
    byUser["440305199208152312"] = {.vehicles = {onlyCar}, .licence = fullLicence, .violations = 1, .points = 6};
}

static Answer summary(Call &call)
{
    const Garage garage = call.state<Garages>().byUser.value(call.user);
    QJsonObject data{{"vios", QJsonObject{{"surveilCount", QString::number(garage.violations)},
                                          {"surveilScore", QString::number(garage.points)},
                                          {"vioCount", QString::number(garage.unpaid)}}},
                     {"vehs", json::write(garage.vehicles)}};
    if (garage.licence)
        data["drvs"] = toJson(*garage.licence);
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

// Four times of day and weather over one road.
struct Scene
{
    QColor skyTop, skyBottom, sun, far, near, road;
    QPointF sunAt;
    bool rains, snows;
};

const Scene scenes[] = {
    {0x5b4b9a, 0xffb27a, 0xfff0c4, 0x8e5f9e, 0x4d3d78, 0x2f2a4a, {410, 118}, false, false},
    {0x46617d, 0xa9bfd0, 0xd8e4ec, 0x7e97ab, 0x4d677d, 0x33424f, {120, 60}, true, false},
    {0x2fa7c4, 0xd9f5e6, 0xffffff, 0x8fd3b0, 0x43a878, 0x46586a, {470, 56}, false, false},
    {0x6fa3dd, 0xeef6ff, 0xffffff, 0xb9d0ea, 0x7f9dc4, 0x5a6b82, {90, 58}, false, true},
};

constexpr QSize pictureSize(580, 226);

QPainterPath hills(int height, int wave, int ground)
{
    QPainterPath path(QPointF(0, ground));
    for (int x = 0; x <= pictureSize.width(); x += 4)
        path.lineTo(x, ground - height - height * 0.5 * std::sin(x / double(wave)) * std::cos(x / (wave * 2.3)));
    path.lineTo(pictureSize.width(), ground);
    return path;
}

void drawBridge(QPainter &painter, const QColor &color)
{
    constexpr int deck = 166;
    painter.setPen(QPen(color, 5));
    painter.drawLine(0, deck, pictureSize.width(), deck);
    for (const int tower : {150, 430}) {
        painter.setPen(QPen(color, 7));
        painter.drawLine(tower, 52, tower, deck);
        painter.setPen(QPen(color, 1.3));
        for (int reach = 16; reach <= 136; reach += 15)
            for (const int side : {-1, 1})
                painter.drawLine(QPointF(tower, 54 + reach * 0.2), QPointF(tower + side * reach, deck));
    }
}

void drawCar(QPainter &painter, const QPointF &at, const QColor &color)
{
    painter.save();
    painter.translate(at);
    painter.setPen(Qt::NoPen);
    QPainterPath cabin(QPointF(16, 17));
    cabin.cubicTo(24, 2, 28, 0, 40, 0);
    cabin.cubicTo(56, 0, 60, 4, 72, 17);
    painter.setBrush(color.darker(112));
    painter.drawPath(cabin);
    QPainterPath window(QPointF(23, 16));
    window.cubicTo(28, 6, 31, 4, 40, 4);
    window.cubicTo(52, 4, 55, 7, 64, 16);
    painter.setBrush(QColor(0xe6f4ff));
    painter.drawPath(window);
    painter.setBrush(color);
    painter.drawRoundedRect(QRectF(0, 15, 92, 17), 8, 8);
    painter.setBrush(QColor(0xfff3b0));
    painter.drawRoundedRect(QRectF(86, 19, 6, 5), 2, 2);
    for (const int wheel : {21, 71}) {
        painter.setBrush(QColor(0x1d2530));
        painter.drawEllipse(QPointF(wheel, 32), 8.5, 8.5);
        painter.setBrush(QColor(0xd5dde6));
        painter.drawEllipse(QPointF(wheel, 32), 3.6, 3.6);
    }
    painter.restore();
}

void drawWeather(QPainter &painter, const Scene &scene)
{
    QRandomGenerator random(7);
    for (int drop = 0; drop < 90; ++drop) {
        const QPointF at(random.bounded(pictureSize.width()), random.bounded(pictureSize.height()));
        if (scene.rains) {
            painter.setPen(QPen(QColor(255, 255, 255, 90), 1.5));
            painter.drawLine(at, at + QPointF(-5, 15));
        } else if (scene.snows) {
            painter.setPen(Qt::NoPen);
            painter.setBrush(QColor(255, 255, 255, 200));
            painter.drawEllipse(at, 1 + drop % 3, 1 + drop % 3);
        }
    }
}

QImage draw(int index)
{
    const Scene &scene = scenes[index];
    QImage image(pictureSize, QImage::Format_RGB32);
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    QLinearGradient sky(0, 0, 0, 170);
    sky.setColorAt(0, scene.skyTop);
    sky.setColorAt(1, scene.skyBottom);
    painter.fillRect(image.rect(), sky);
    painter.setPen(Qt::NoPen);
    for (const int halo : {54, 40, 27}) {
        QColor light = scene.sun;
        light.setAlpha(halo == 27 ? 235 : 50);
        painter.setBrush(light);
        painter.drawEllipse(scene.sunAt, halo, halo);
    }
    painter.setBrush(scene.far);
    painter.drawPath(hills(scene.snows ? 70 : 42, 46, 176));
    painter.setBrush(scene.near);
    painter.drawPath(hills(24, 31, 176));
    if (index == 0)
        drawBridge(painter, QColor(0x2a2246));
    painter.fillRect(0, 168, pictureSize.width(), 58, scene.road);
    painter.setPen(QPen(QColor(255, 255, 255, 190), 3, Qt::DashLine));
    painter.drawLine(0, 197, pictureSize.width(), 197);
    drawCar(painter, {90, 146}, 0xef6b60);
    drawCar(painter, {300, 146}, index == 2 ? 0x2fb383 : 0xffffff);
    drawWeather(painter, scene);
    return image;
}

} // namespace

static Answer newsPicture(Call &call)
{
    QBuffer png;
    draw(qBound(0, call.text("scene").toInt(), int(std::size(scenes)) - 1)).save(&png, "PNG");
    Answer answer;
    answer.raw = png.data();
    return answer;
}

static Answer newsPage(Call &call)
{
    const News item = news.value(call.text("bh").toInt());
    const QString picture =
        item.scene == noScene ? QString() : QString("<img src='picture?scene=%1' width='100%'>").arg(item.scene);
    return Answer::page("<!doctype html><meta name='viewport' content='width=device-width'>"
                        "<body style='margin:16px;font:16px/1.7 sans-serif;color:#333'><h2>" +
                        item.title + "</h2>" + picture + "<p>" + item.text + "</p></body>");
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
