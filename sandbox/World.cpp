#include "sandbox/World.h"

namespace sandbox {

QString day(int daysFromNow)
{
    return QDate::currentDate().addDays(daysFromNow).toString("yyyy-MM-dd");
}

QString timestamp()
{
    return QDateTime::currentDateTime().toString("yyyy-MM-dd HH:mm:ss");
}

QString serial(int number, int digits)
{
    return QString::number(number).rightJustified(digits, '0');
}

namespace {

const QString everything = "320106198511234023", nothing = "110101199003078515", oneVehicle = "440305199208152312",
              oldDriver = "320103196203046014";
// They have a vehicle or a licence, and no account yet.
const QString newDriver = "320102199201011237", newOwner = "320104198807152462";

Account account(const QString &number, const QString &name, const QString &phone)
{
    return {.password = "Qiro2024",
            .record = {.csmc = "江苏省 南京市",
                       .sfzmhm = number,
                       .xm = name,
                       .sjhm = phone,
                       .fzjg = "苏A",
                       .sfzmmc = "A",
                       .yhlx = "1",
                       .dzyx = "someone@example.com",
                       .yjdz = "南京市玄武区中山东路1号",
                       .dwsx = "9",
                       .zt = "A",
                       .gxsj = "2024-03-05 09:30:00",
                       .zcsj = "2021-06-18 14:05:00",
                       .yzbm = "210000"}};
}

const Contact home{"13800138000", "someone@example.com", "南京市玄武区中山东路1号", "210000"};

struct Registration
{
    const char *plate, *kind, *kindName, *holder, *owner;
    int inspectedUntil; // in days from now
    const char *certificate, *engine;
};

constexpr Registration registrations[] = {
    {"苏A8Q66D", "02", "小型汽车", "320106198511234023", "李小雨", 52, "320012345678", "A12345"},
    {"苏AD12345", "52", "小型新能源汽车", "320106198511234023", "李小雨", 611, "320023456789", "B23456"},
    {"苏A5K73", "07", "普通摩托车", "320106198511234023", "李小雨", -40, "320034567890", "C34567"},
    {"苏E7W208", "02", "小型汽车", "320502195603127419", "李建平", 203, "320045678901", "D45678"},
    {"苏A66B08", "02", "小型汽车", "320106198511234023", "李小雨", 330, "320056789012", "E56789"},
    {"苏A20N18", "02", "小型汽车", "110101199003078515", "王建国", 120, "320067890123", "F67890"},
    {"粤BD66888", "52", "小型新能源汽车", "440305199208152312", "陈晓明", 611, "440012345678", "G78901"},
    {"苏A1C888", "02", "小型汽车", "320104198807152462", "周子涵", 400, "320078901234", "H89012"},
};

// Overdue, due within the coming three months, or far off.
int urgency(int daysLeft)
{
    return daysLeft < 0 ? 2 : daysLeft <= 90 ? 1 : 0;
}

Vehicle vehicle(const Registration &from, int number)
{
    const int inspection = urgency(from.inspectedUntil);
    const QString plate = from.plate;
    Vehicle made{.record = {.hpzl = from.kind,
                            .hpzlStr = from.kindName,
                            .hphm = plate,
                            .dbsl = QString::number(inspection == 1),
                            .yqsl = QString::number(inspection == 2),
                            .ztStr = inspection == 2 ? "逾期未检验" : "正常",
                            .yxqz = day(from.inspectedUntil),
                            .xszt = "A",
                            .fzjg = plate.first(2),
                            .xh = "320100" + serial(number, 8),
                            .qzbfqz = "2099-12-31",
                            .syr = from.owner},
                 .holder = from.holder,
                 .certificate = from.certificate,
                 .engine = from.engine,
                 .contact = home};
    if (inspection > 0)
        made.record.serviceMessage = {
            {.ywlx = "1002", .ywlxmc = "检验预约", .ywzt = QString::number(inspection), .blywmc = "检验预约"}};
    return made;
}

Licence licence(const QString &number, const QString &name, const QString &file, int points)
{
    return {.record = {.sfzmhm = number,
                       .ljjf = QString::number(points),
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
                       .dabh = file,
                       .fzjg = "苏A"},
            .name = name,
            .contact = home};
}

std::deque<Violation> sampleViolations()
{
    const QString mine = "苏A8Q66D", green = "苏AD12345";
    return {
        {"3201001000000001", mine, day(-200) + " 08:12:00", "中山东路与太平北路路口", "违反禁止标线指示的", 100, 1,
         "苏A", Violation::Paid},
        {"3201001000000002", mine, day(-75) + " 19:40:00", "龙蟠中路", "机动车违反规定停放、临时停车的", 150, 0, "苏A",
         Violation::Decided},
        {"3201001000000003", green, day(-60) + " 07:55:00", "内环东线隧道", "机动车不在机动车道内行驶的", 100, 0, "苏A",
         Violation::Decided},
        {"3201001000000004", mine, day(-31) + " 17:26:00", "汉中门大街与虎踞路路口",
         "驾驶机动车违反道路交通信号灯通行的", 200, 6},
        {"3201001000000005", mine, day(-24) + " 09:03:00", "应天大街高架", "驾驶机动车超过规定时速10%以上未达20%的",
         150, 3},
        {"3201001000000006", mine, day(-18) + " 12:30:00", "建宁路", "不按规定使用导向车道的", 100, 2},
        {"3201001000000007", mine, day(-9) + " 21:14:00", "长江大桥北接线", "机动车违反禁止标线指示的", 100, 1},
        {"3205001000000008", mine, day(-6) + " 15:48:00", "沪宁高速公路苏州段", "非紧急情况下在应急车道行驶的", 200, 6,
         "苏E", Violation::Recorded, true},
        {"3201001000000009", green, day(-3) + " 18:05:00", "北京东路", "机动车违反规定停放、临时停车的", 150, 0},
        {"3202001000000013", mine, day(-2) + " 11:20:00", "无锡市太湖大道", "机动车违反禁止标线指示的", 100, 1, "苏B"},
        {"4403001000000014", "粤BD66888", day(-150) + " 06:48:00", "广深高速公路", "驾驶机动车在高速公路行车道上停车的",
         200, 9, "粤B", Violation::Paid},
        {"4403001000000010", "粤BD66888", day(-12) + " 10:20:00", "深南大道", "驾驶机动车违反道路交通信号灯通行的", 200,
         6, "粤B"},
        {"3205001000000011", "苏A66B08", day(-44) + " 16:32:00", "苏州市人民路", "驾驶机动车不按规定让行的", 200, 2,
         "苏E", Violation::Decided},
        {"3201001000000012", "苏A66B08", day(-40) + " 11:05:00", "太平南路", "机动车违反规定停放、临时停车的", 50, 0,
         "苏A", Violation::Decided, true},
    };
}

QList<Office> sampleOffices()
{
    const QString daily = "周一至周五 9:00-17:00", always = "每日 8:00-17:30";
    return {
        {"南京市车辆管理所",
         "秦淮区大明路131号",
         "025-84422001 025-84422002",
         daily,
         "机动车登记、驾驶证换领",
         "118.8123,31.9987",
         "苏A",
         {"0401", "0402", "0403", "0901", "0102", "0103", "0104", "0105", "0107", "0205", "0210", "0902", "0903"}},
        {"玄武交警大队违法处理窗口",
         "玄武区珠江路455号",
         "025-83362110",
         daily,
         "违法处理",
         "118.7969,32.0552",
         "苏A",
         {"0401", "0901"}},
        {"鼓楼交警大队违法处理窗口",
         "鼓楼区定淮门大街8号",
         "025-86201110",
         daily,
         "违法处理",
         "118.7451,32.0598",
         "苏A",
         {"0401", "0901"}},
        {"工商银行新街口支行",
         "秦淮区汉中路1号",
         "025-84718888",
         daily,
         "罚款代收",
         "118.7784,32.0415",
         "苏A",
         {"0406"}},
        {"农业银行鼓楼支行", "鼓楼区中山北路28号", {}, daily, "罚款代收", {}, "苏A", {"0406"}},
        {"江宁机动车检测站",
         "江宁区将军大道66号",
         "025-52121188/13605170000",
         always,
         "机动车检验",
         "118.8402,31.9310",
         "苏A",
         {"0405", "0101"}},
        {"江宁政务服务中心车驾管窗口",
         "江宁区上元大街369号",
         "025-52281230",
         daily,
         "用户注册、驾驶证换领、号牌自取",
         "118.8389,31.9536",
         "苏A",
         {"0901", "0210", "0902", "0903"}},
        {"浦口公安便民服务站", "浦口区公园北路18号", {}, daily, "用户注册", {}, "苏A", {"0901"}},
        {"南京市交通事故快速理赔服务中心（河西点）",
         "建邺区江东中路315号",
         "025-86599122",
         always,
         "轻微事故定损、理赔",
         "118.7275,32.0031",
         "苏A",
         {"0301", "0302", "0906"}},
        {"鼓楼医院体检中心",
         "鼓楼区中山路321号",
         "025-83106666",
         "周一至周六 7:30-11:00",
         "驾驶人身体条件检查",
         "118.7826,32.0571",
         "苏A",
         {"0206"}},
        {"南京市驾驶人教育中心",
         "雨花台区龙西路8号",
         "025-52409122，025-52409123",
         daily,
         "满分学习、审验教育",
         "118.7702,31.9808",
         "苏A",
         {"0208", "0205", "0209"}},
        {"苏州市车辆管理所",
         "吴中区东吴南路1号",
         "0512-65225661",
         daily,
         "机动车登记、驾驶证换领、违法处理",
         "120.6318,31.2472",
         "苏E",
         {"0401", "0402", "0901"}},
        {"工业园区交警大队办事大厅",
         "工业园区现代大道999号",
         "0512-66601122",
         daily,
         "用户注册、事故处理",
         "120.7211,31.3236",
         "苏E",
         {"0901", "0302"}},
    };
}

// At least one of each kind, so that whatever a step can show is to be seen.
QList<Application> sampleApplications()
{
    const auto at = [](int daysAgo) { return day(-daysAgo) + " 10:24:00"; };
    const QString vehicleOffice = "32010001";
    return {
        {.user = everything,
         .office = "苏A",
         .function = "2004",
         .name = "延期换证",
         .detail = "出国（境）",
         .filedAt = at(200)},
        {.user = everything,
         .office = "苏A",
         .function = "1004",
         .name = "补换行驶证",
         .plate = "苏A8Q66D",
         .place = home.address,
         .filedAt = at(41)},
        {.user = everything,
         .office = "苏E",
         .function = "1001",
         .name = "预选号牌",
         .plate = "苏E7K52Q",
         .isPosted = false,
         .filedAt = at(30)},
        {.user = everything,
         .office = "苏A",
         .function = "2003",
         .name = "补领驾驶证",
         .isPosted = false,
         .place = vehicleOffice,
         .filedAt = at(25)},
        {.user = everything,
         .office = "苏A",
         .function = "1005",
         .name = "补换检验合格标志",
         .plate = "苏AD12345",
         .isPosted = false,
         .place = vehicleOffice,
         .filedAt = at(19)},
        {.user = everything,
         .office = "苏A",
         .function = "2016",
         .name = "考试预约",
         .detail = "1",
         .isPosted = false,
         .filedAt = at(12)},
        {.user = everything,
         .office = "苏A",
         .function = "1002",
         .name = "补换号牌",
         .plate = "苏A5K73",
         .returned = "上传的照片不清晰，请重新提交",
         .filedAt = at(6)},
    };
}

QList<PostalAddress> sampleAddresses()
{
    const PostalAddress nanjing{.dqsf = "江苏省",
                                .dqsfxzqh = "32",
                                .dqcs = "南京市",
                                .dqcsxzqh = "320100",
                                .dqqh = "玄武区",
                                .dqqhxzqh = "320102",
                                .dqjd = "中山东路532号",
                                .sjrdz = "江苏省 南京市 玄武区 中山东路532号",
                                .sjryzbm = "210016",
                                .mrdz = "0"};
    PostalAddress atWork = nanjing;
    atWork.dqqh = "鼓楼区";
    atWork.dqqhxzqh = "320106";
    atWork.dqjd = "北京西路70号高新科技园D栋3楼";
    atWork.sjrdz = "江苏省 南京市 鼓楼区 北京西路70号高新科技园D栋3楼";
    atWork.sjryzbm = "210013";
    atWork.sjrlxdh = "025-83201234";
    atWork.mrdz = "1";
    return {nanjing, atWork};
}

// Three that wait for their evaluation.
QList<DrivingTest> satTests()
{
    QList<DrivingTest> tests;
    for (int subject = 1; subject <= 3; ++subject)
        tests << DrivingTest{.user = oneVehicle,
                             .subject = QString::number(subject),
                             .office = "粤B",
                             .site = "粤B001",
                             .number = "2" + day(-100).remove('-') + serial(subject, 6),
                             .satOn = day(30 * subject - 100)};
    return tests;
}

} // namespace

QString Violation::police() const
{
    static const QMap<QString, QString> names = {{"苏A", "南京市公安局交通管理局"},
                                                 {"苏B", "无锡市公安局交通警察支队"},
                                                 {"苏E", "苏州市公安局交通警察支队"},
                                                 {"粤B", "深圳市公安局交通警察局"}};
    return names.value(office);
}

World::World() : violations(sampleViolations()), offices(sampleOffices()), drivingTests(satTests())
{
    for (int number = 0; Office & office : offices)
        office.code = "3201" + serial(++number, 4);
    accounts[everything] = account(everything, "李小雨", "13800138000");
    accounts[nothing] = account(nothing, "王建国", "13900139000");
    accounts[oneVehicle] = account(oneVehicle, "陈晓明", "13700137000");
    accounts[oldDriver] = account(oldDriver, "孙国强", "13600136000");

    for (const Registration &registration : registrations)
        vehicles[registration.plate] = vehicle(registration, int(vehicles.size()) + 1);
    licences[everything] = licence(everything, "李小雨", "320100123456", 3);
    licences[nothing] = licence(nothing, "王建国", "320100234567", 0);
    licences[oneVehicle] = licence(oneVehicle, "陈晓明", "440300345678", 9);
    licences[newDriver] = licence(newDriver, "赵明月", "320100456789", 0);
    licences[oldDriver] = licence(oldDriver, "孙国强", "320100567890", 0);
    licences[oldDriver].record.zjcx = "A2D";
    licences[oldDriver].record.dbsl = "4";
    licences[oldDriver].record.serviceMessages = {{.ywlx = "2009", .ywlxmc = "期满换证", .ywzt = "1"},
                                                  {.ywlx = "2026", .ywlxmc = "超龄换证", .ywzt = "1"},
                                                  {.ywlx = "2006", .ywlxmc = "驾驶证审验", .ywzt = "1"},
                                                  {.ywlx = "2002", .ywlxmc = "身体条件证明", .ywzt = "1"}};

    accounts[everything].plates = {"苏A8Q66D", "苏AD12345", "苏A5K73", "苏E7W208"};
    accounts[oneVehicle].plates = {"粤BD66888"};
    for (const QString &driver : {everything, oneVehicle, oldDriver})
        accounts[driver].hasLicence = true;
    constexpr int parked = 12; // more than a page
    for (int time = 1; time <= parked; ++time)
        violations.push_back({"32010010000002" + serial(time, 2), "苏A20N18", day(time - 30) + " 18:30:00", "珠江路",
                              "机动车违反规定停放、临时停车的", 50, 0});
    for (Violation &violation : violations)
        if (violation.state != Violation::Recorded) {
            violation.driver = vehicles[violation.plate].holder;
            violation.decision = "3201" + violation.number.right(12);
            violation.decidedAt = day(-20) + " 10:00:00";
        }
    // One is still to be paid online, the other at a bank.
    for (const QString number : {"3201001000000003", "3205001000000011"}) {
        Violation &handled = *violation(number);
        handled.order = place({.user = everything,
                               .title = "交通违法罚款",
                               .placedAt = handled.decidedAt,
                               .fines = {{number, handled.fine}}});
    }
    for (const Application &application : sampleApplications()) {
        const QString number = file(application);
        if (application.function == u"2016") // sat and evaluated
            drivingTests << DrivingTest{.user = everything,
                                        .subject = application.detail,
                                        .office = application.office,
                                        .site = "苏A001",
                                        .number = number,
                                        .satOn = day(-3),
                                        .stars = 5};
    }
    for (const QString &driver : {everything, oldDriver})
        for (const PostalAddress &address : sampleAddresses())
            save(driver, address);
}

QList<vehsData> World::vehiclesOf(const QString &user) const
{
    QList<vehsData> bound;
    for (const QString &plate : accounts.value(user).plates) {
        const Vehicle &vehicle = *vehicles.find(plate);
        bound.append(vehicle.record);
        bound.last().owner = vehicle.holder == user ? "1" : "2";
    }
    return bound;
}

std::optional<drvsData> World::licenceOf(const QString &user) const
{
    if (!accounts.value(user).hasLicence)
        return std::nullopt;
    // Whatever was due is so no longer once its application is through.
    static const QMap<QString, QString> reminders{
        {"2001", "2009"}, {"2002", "2026"}, {"2006", "2002"}, {"2012", "2006"}};
    drvsData record = licences.value(user).record;
    for (const Application &filed : applications) {
        if (filed.user != user || !reminders.contains(filed.function) || !filed.isDone())
            continue;
        record.serviceMessages.removeIf([&](const auto &message) { return message.ywlx == reminders[filed.function]; });
        if (filed.function == u"2001")
            record.yxqz = QDate::fromString(record.yxqz, Qt::ISODate).addYears(10).toString(Qt::ISODate);
    }
    record.dbsl = QString::number(record.serviceMessages.size());
    return record;
}

QList<Violation *> World::violationsOf(const QString &plate, Violation::State state)
{
    QList<Violation *> found;
    for (Violation &violation : violations)
        if (violation.plate == plate && violation.state == state)
            found.append(&violation);
    return found;
}

Violation *World::violation(const QString &number)
{
    const auto found = std::ranges::find(violations, number, &Violation::number);
    return found == violations.end() ? nullptr : &*found;
}

void World::decide(Violation &violation, const QString &driver)
{
    violation.state = Violation::Decided;
    violation.driver = driver;
    violation.decision = "3201" + violation.number.right(12);
    violation.decidedAt = timestamp();
    QString &points = licences[driver].record.ljjf;
    points = QString::number(points.toInt() + violation.points);
}

QList<Step> Application::steps() const
{
    const Step filed{"A", "提交申请"}, checked{"C", "审核"};
    if (function == u"1001")
        return {{"0", "提交选号"}, {"1", "选号成功"}};
    if (function == u"2016" || function == u"2021")
        return {filed, checked, {"G", "预约成功"}};
    if (QStringList{"2004", "2006", "2008", "2012"}.contains(function))
        return {filed, checked, {"D", "办结"}};
    return {filed, {"B", "受理"}, {"E", "制证"}, isPosted ? Step{"F", "邮政寄递"} : Step{"H", "网点自取"}};
}

int Application::currentStep() const
{
    const qint64 minutes =
        QDateTime::fromString(filedAt, "yyyy-MM-dd HH:mm:ss").secsTo(QDateTime::currentDateTime()) / 60;
    // What was sent back has come no further than to somebody who read it.
    return int(qBound<qint64>(0, minutes, returned.isEmpty() ? steps().size() - 1 : 1));
}

QString Application::officeNumber() const
{
    return currentStep() > 0 ? "3201" + number.right(9) : QString();
}

QString Application::waybill() const
{
    return steps()[currentStep()].letter == u"F" ? "11" + number.right(11) : QString();
}

const Application *World::application(const QString &number) const
{
    const auto found = std::ranges::find(applications, number, &Application::number);
    return found == applications.end() ? nullptr : &*found;
}

QString World::file(Application application)
{
    if (application.filedAt.isEmpty())
        application.filedAt = timestamp();
    application.number = (application.plate.isEmpty() ? "2" : "1") +
                         QString(application.filedAt).first(10).remove('-') + serial(++lastNumber_, 6);
    applications.append(application);
    return application.number;
}

bool World::save(const QString &user, PostalAddress address)
{
    QList<PostalAddress> &all = addresses[user];
    address.sjrxm = accounts[user].record.xm;
    address.sjrsjh = accounts[user].record.sjhm;
    if (address.mrdz == u"1")
        for (PostalAddress &other : all)
            other.mrdz = "0";
    if (address.sxh.isEmpty()) {
        address.sxh = serial(++lastNumber_, 6);
        all.append(address);
        return true;
    }
    const auto kept = std::ranges::find(all, address.sxh, &PostalAddress::sxh);
    if (kept == all.end())
        return false;
    *kept = address;
    return true;
}

bool World::isUnderWay(const QStringList &functions, const QString &plate) const
{
    return std::ranges::any_of(applications, [&](const Application &application) {
        return application.plate == plate && functions.contains(application.function) &&
               application.returned.isEmpty() && !application.isDone();
    });
}

QString World::destination(const QString &user, const QString &address, const QString &station) const
{
    if (address.isEmpty() == station.isEmpty())
        return {};
    const QList<PostalAddress> all = addresses.value(user);
    const auto own = std::ranges::find(all, address, &PostalAddress::sxh);
    if (own != all.end())
        return own->sjrdz;
    return std::ranges::count(offices, station, &Office::code) ? station : QString();
}

static bool isOpen(const World &world, const QString &violation)
{
    const auto found = std::ranges::find(world.violations, violation, &Violation::number);
    return found != world.violations.end() && found->state != Violation::Paid;
}

bool World::isPaid(const Order &order) const
{
    const QStringList numbers = order.fines.keys();
    const auto isDue = [this](const QString &number) { return isOpen(*this, number); };
    return order.isPaid || (!numbers.isEmpty() && std::ranges::none_of(numbers, isDue));
}

int World::dueOf(const Order &order) const
{
    int due = order.yuan;
    for (const auto &[number, yuan] : order.fines.asKeyValueRange())
        due += isOpen(*this, number) ? yuan : 0;
    return due;
}

QString World::place(Order order)
{
    if (!order.fines.isEmpty())
        order.paid = [numbers = order.fines.keys()](World &world) {
            for (const QString &number : numbers)
                world.violation(number)->state = Violation::Paid;
        };
    if (order.placedAt.isEmpty())
        order.placedAt = timestamp();
    order.number = QDate::currentDate().toString("yyyyMMdd") + serial(++lastNumber_, 6);
    return orders.insert(order.number, order).key();
}

QString World::pageOf(const QString &orderNumber, const QString &provinceUrl)
{
    return provinceUrl + "pay/page?ddh=" + orderNumber;
}

} // namespace sandbox
