#include "sandbox/Drawings.h"
#include "sandbox/Handler.h"
#include "sandbox/Sessions.h"
#include "sandbox/World.h"

namespace sandbox {

// Numbers for new vehicles: who may choose, what is free, and who has got what.
namespace {

constexpr int numbersADraw = 9, secondsToConfirm = 180;
const QString digits = "0123456789", letters = "ABCDEFGHJKLMNPQRSTUVWXYZ";

struct PlateOffice
{
    QString code, name, office;
    QStringList divisions;
    bool isForAll = false; // its segments are for all of its divisions
};

const QList<PlateOffice> plateOffices = {
    {"320100", "南京市公安局交通管理局车辆管理所", "苏A", {"玄武区", "秦淮区", "建邺区", "鼓楼区"}, true},
    {"320115", "江宁车辆管理所", "苏A", {"江宁区", "溧水区", "高淳区"}},
    {"320116", "江北车辆管理所", "苏A", {}},
    {"320200", "无锡市车辆管理所", "苏B", {"梁溪区", "滨湖区", "新吴区"}},
    {"320500", "苏州市车辆管理所", "苏E", {"姑苏区", "虎丘区", "吴中区"}},
    {"330100", "杭州市车辆管理所", "浙A", {}},
    {"330110", "余杭车辆管理所", "浙A", {}},
    {"110000", "北京市车辆管理所", "京A", {}},
    {"310000", "上海市车辆管理所", "沪A", {}},
};

struct PlateApplication
{
    QString office, officeName;
    QJsonObject vehicle; // what was said about it, its invoice and its owner
    bool hasInvoice = false, isSaved = false, isProven = false;
    int tries = 3, draws = 3;
    QStringList held;
    QDateTime heldUntil;
    QString number; // chosen
};

struct PlateApplications
{
    QMap<QString, PlateApplication> byUser;
    QSet<QString> taken = {"A88888", "A66666", "A12345"}; // the first that everybody tries
};

PlateApplication &applicationOf(const Call &call)
{
    return call.state<PlateApplications>().byUser[call.user];
}

QList<PlateOffice> officesOf(const QString &issuingOffice)
{
    QList<PlateOffice> found;
    for (const PlateOffice &office : plateOffices)
        if (office.office == issuingOffice)
            found += office;
    return found;
}

QJsonObject toRecord(const PlateOffice &office)
{
    const QJsonObject dept{{"glbm", office.code}, {"bmmc", office.name}, {"fzjg", office.office}};
    QJsonArray divisions;
    for (const QString &name : office.divisions) {
        QJsonObject division = dept;
        division["xzqh"] = QString::number(office.code.toInt() + 1 + divisions.size());
        division["qhmc"] = name;
        divisions += division;
    }
    return {{"vehxhDept", dept}, {"hdms", office.isForAll ? "1" : "0"}, {"xzqhList", divisions}};
}

QJsonObject limitsOf(const PlateApplication &application)
{
    return {{"validCount", QString::number(application.tries)},
            {"randCount", QString::number(application.draws)},
            {"xhMinNum", "5"},
            {"tempTime", QString::number(secondsToConfirm)},
            {"sjhpgs", QString::number(numbersADraw)},
            {"startTime", day(-3) + " 09:00"},
            {"endTime", day(12) + " 17:00"}};
}

QJsonObject ownerOf(const Call &call)
{
    const auto &account = call.state<World>().accounts[call.user].record;
    return {{"sfzmhm", account.sfzmhm}, {"sfzmmc", "居民身份证"}, {"sjhm", account.sjhm}, {"syr", account.xm}};
}

void add(QJsonObject &to, const QJsonObject &more)
{
    for (auto member = more.begin(); member != more.end(); ++member)
        to[member.key()] = member.value();
}

QJsonObject certificate(const Call &call, const PlateApplication &application)
{
    QJsonObject record = application.vehicle;
    add(record, ownerOf(call));
    record["hphm"] = application.number;
    record["qrrq"] = day(30);
    record["xhjgxz"] =
        "请携带本凭证、购车发票和身份证明，到所选车辆管理所办理注册登记。逾期未办理的，号码重新向社会公布。";
    return record;
}

Answer index(Call &call)
{
    const PlateApplication &application = applicationOf(call);
    if (application.isSaved)
        return QJsonObject{{"zero", application.office}};
    QJsonArray offices;
    for (const PlateOffice &office : officesOf(call.office()))
        offices += toRecord(office);
    return QJsonObject{{"one", offices}};
}

// What the user has got at this office, perhaps with an application of earlier days.
PlateApplication chosenAt(const Call &call)
{
    const PlateApplication &latest = applicationOf(call);
    if (latest.office == call.office() && !latest.number.isEmpty())
        return latest;
    for (const Application &filed : call.state<World>().applications)
        if (filed.user == call.user && filed.office == call.office() && filed.function == u"1001")
            return {.office = filed.office, .vehicle = {{"clsbdh", "LSVAU2180N2183294"}}, .number = filed.plate};
    return {};
}

Answer status(Call &call)
{
    if (const PlateApplication chosen = chosenAt(call); !chosen.number.isEmpty())
        return QJsonObject{{"two", certificate(call, chosen)}};
    const PlateApplication &application = applicationOf(call);
    if (!application.isSaved || application.office != call.office())
        return Answer::refusal("B100901", "您在该地没有预选号牌业务");
    QJsonObject open = limitsOf(application);
    add(open, ownerOf(call));
    open["clsbdh"] = application.vehicle["clsbdh"];
    return QJsonObject{{"one", open}};
}

Answer segmentsFor(Call &call)
{
    const auto office = std::ranges::find(plateOffices, call.text("glbm"), &PlateOffice::code);
    if (office == plateOffices.end() || office->office != call.text("fzjg"))
        return Answer::refusal("B100902", "该车辆管理所暂无可选号段");
    PlateApplication &application = applicationOf(call);
    application.office = office->office;
    application.officeName = office->name;
    return limitsOf(application);
}

Answer keptContact(Call &call)
{
    const auto &account = call.state<World>().accounts[call.user].record;
    return QJsonObject{{"yzbm", account.yzbm}, {"zsxxdz", account.yjdz}, {"zzxxdz", account.yjdz}};
}

Answer checkVehicle(Call &call)
{
    static const QRegularExpression number("^[0-9A-HJ-NPR-Z]{17}$");
    PlateApplication &application = applicationOf(call);
    if (application.office.isEmpty())
        return Answer::refusal("B100903", "请先选择车管所");
    if (!number.match(call.text("clsbdh")).hasMatch())
        return Answer::refusal("B100904", "车辆识别代号不正确，请核对合格证");
    if (call.text("fpdm").isEmpty() || call.text("fphm").isEmpty())
        return Answer::refusal("B100905", "未查询到该发票信息");
    application.vehicle = call.data;
    QJsonObject known = ownerOf(call);
    known["xm"] = known["syr"];
    known["bmmc"] = application.officeName;
    known["hpt"] = application.office;
    known["vehinfo"] = call.data;
    return known;
}

Answer keepInvoice(Call &call)
{
    if (call.files.isEmpty() || QImage::fromData(call.files.front().bytes).isNull())
        return Answer::refusal("B100906", "照片无法识别，请重新上传");
    applicationOf(call).hasInvoice = true;
    return {};
}

Answer save(Call &call)
{
    PlateApplication &application = applicationOf(call);
    if (application.vehicle.isEmpty() || !application.hasInvoice)
        return Answer::refusal("B100907", "请先填写车辆信息并上传发票照片");
    if (!call.state<Captchas>().isShown(call.visitor, call.ticket))
        return wrongCode();
    application.isSaved = true;
    return {};
}

Answer provePhone(Call &call)
{
    PlateApplication &application = applicationOf(call);
    application.isProven = application.isSaved && call.hasSmsCode();
    return application.isProven ? Answer() : Answer::refusal("B100002", "短信验证码错误");
}

// Nobody chooses a number before his phone is known, nor a second one.
std::optional<Answer> objection(const PlateApplication &application)
{
    if (!application.isProven)
        return Answer::refusal("B100908", "请先验证手机号码");
    if (!application.number.isEmpty())
        return Answer::refusal("B100909", "您已成功预选号牌，不能重复选号");
    return {};
}

// Six places, each with the characters that it may have. Numbers begin with the letter of the office.
QList<QStringList> patternsOf(const PlateApplication &application)
{
    const QString first = application.office.last(1);
    return {{first, digits, digits, digits, digits, digits},
            {first, letters, digits, digits, digits, digits},
            {first, digits, digits, digits, digits, letters}};
}

Answer patterns(Call &call)
{
    const PlateApplication &application = applicationOf(call);
    if (const auto refusal = objection(application))
        return *refusal;
    QStringList texts;
    for (const QStringList &pattern : patternsOf(application))
        texts += pattern.join(',');
    return QJsonValue(texts.join(';'));
}

bool isAllowed(const PlateApplication &application, const QString &number)
{
    return std::ranges::any_of(patternsOf(application), [&](const QStringList &pattern) {
        for (int place = 0; place < pattern.size(); ++place)
            if (number.size() != pattern.size() || !pattern[place].contains(number[place]))
                return false;
        return true;
    });
}

void give(Call &call, PlateApplication &application, const QString &number)
{
    call.state<PlateApplications>().taken += number;
    application.number = application.office.first(1) + number;
    call.state<World>().file({.user = call.user,
                              .office = application.office,
                              .function = "1001",
                              .name = "预选号牌",
                              .plate = application.number,
                              .isPosted = false});
}

Answer confirmOwnNumber(Call &call)
{
    PlateApplication &application = applicationOf(call);
    if (const auto refusal = objection(application))
        return *refusal;
    const QString number = call.text("hphm");
    const bool isFree = !call.state<PlateApplications>().taken.contains(number) &&
                        !call.state<World>().vehicles.contains(application.office.first(1) + number);
    if (application.tries < 1 || !isAllowed(application, number) || !isFree) {
        application.tries = qMax(0, application.tries - 1);
        return QJsonObject{{"errorinfo", QString("号牌号码%1不可选，请重新选择。").arg(number)},
                           {"validCount", QString::number(application.tries)}};
    }
    give(call, application, number);
    return QJsonObject{{"errorinfo", ""}, {"two", certificate(call, application)}};
}

Answer draw(Call &call)
{
    PlateApplication &application = applicationOf(call);
    if (const auto refusal = objection(application))
        return *refusal;
    if (application.draws < 1)
        return Answer::refusal("B100910", "您的随机选号机会已用完");
    --application.draws;
    auto *random = QRandomGenerator::global();
    const auto pattern = patternsOf(application)[random->bounded(3)];
    const bool withoutFour = json::whole(call.data["excludeFour"]) == 1;
    application.held.clear();
    while (application.held.size() < numbersADraw) {
        QString number;
        for (const QString &place : pattern)
            number += place[random->bounded(int(place.size()))];
        if (!(withoutFour && number.contains('4')) && !application.held.contains(number))
            application.held += number;
    }
    application.heldUntil = QDateTime::currentDateTime().addSecs(secondsToConfirm);
    return QJsonObject{{"randCount", application.draws}, {"hphms", application.held.join(',') + ","}};
}

Answer confirmDrawn(Call &call)
{
    PlateApplication &application = applicationOf(call);
    if (const auto refusal = objection(application))
        return *refusal;
    const QString number = call.text("hphm");
    if (!application.held.contains(number) || application.heldUntil < QDateTime::currentDateTime())
        return Answer::refusal("B100911", "该号码未在规定时间内确认，已释放");
    give(call, application, number);
    return QJsonObject{{"two", certificate(call, application)}};
}

Answer release(Call &call)
{
    if (call.text("type") == u"2")
        applicationOf(call).held.clear();
    return {};
}

Answer certificateCode(Call &call)
{
    const PlateApplication application = chosenAt(call);
    if (application.number.isEmpty() || application.number != call.text("hphm"))
        return Answer::refusal("B100912", "未查询到该号牌的预选信息");
    const QString text = "YXHP:" + application.number + ":" + application.vehicle["clsbdh"].toString();
    return Answer::picture(png(codePicture(text, 300)));
}

Answer officesWithSegments(Call &call)
{
    QJsonArray offices;
    for (const PlateOffice &office : officesOf(call.text("fzjg")))
        offices += QJsonObject{{"glbm", office.code}, {"bmmc", office.name}, {"fzjg", office.office}};
    return QJsonValue(offices);
}

// Each office releases some of them every day of the year.
Answer segments(Call &call)
{
    const auto office = std::ranges::find(plateOffices, call.text("glbm"), &PlateOffice::code);
    const QDate first = QDate::fromString(call.text("kssj"), Qt::ISODate);
    const QDate last = QDate::fromString(call.text("jssj"), Qt::ISODate);
    if (office == plateOffices.end() || !first.isValid() || !last.isValid())
        return Answer::refusal("B100913", "查询条件不正确");
    constexpr int aDay = 8;
    const bool released = call.text("tfqk") == u"2";
    QList<QJsonObject> found;
    for (QDate date = first; date <= last && date < first.addYears(1); date = date.addDays(1))
        for (int i = 0; i < aDay; ++i) {
            const QString begin = office->office.last(1) + letters[(date.dayOfYear() + i * 3) % letters.size()] +
                                  QString::number((date.day() + i) % 10);
            if ((i % 4 != 3) == released)
                found += {{"subhd", begin + "000-" + begin + "999"}, {"tfrq", date.toString(Qt::ISODate)}};
        }
    return QJsonObject{{"hdms", office->name + "投放的小型汽车号段，每日9时起可选。"},
                       {"totalCount", QString::number(found.size())},
                       {"hds", json::write(call.paged(found))}};
}

const Handler handlers[] = {
    {"/appvehxh/index", index},
    {"/appvehxh/checkUser", status},
    {"/appvehxh/checkhd", segmentsFor},
    {"/appvehxh/getDefaultContact", keptContact},
    {"/appvehxh/checkClsbdh", checkVehicle},
    {"/appvehxh/cacheZp", keepInvoice},
    {"/appvehxh/saveInfo", save},
    {"/appvehxh/saveVehxhSms", provePhone},
    {"/appvehxh/getCandidateVehXh", patterns},
    {"/appvehxh/validConfirmHphm", confirmOwnNumber},
    {"/appvehxh/getNewRandHphm", draw},
    {"/appvehxh/confirmRandHphm", confirmDrawn},
    {"/appvehxh/unlocktemphphm", release},
    {"/appvehxh/createbar", certificateCode},
    {"/appvehxh/getXhDeptList", officesWithSegments, Access::Open},
    {"/appvehxh/getHdList", segments, Access::Open},
};

} // namespace

} // namespace sandbox
