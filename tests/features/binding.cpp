#include "features/binding/binding.h"
#include "features/home/home.h"
#include "features/vehicle_business/vehicle_business.h"
#include "features/violations/violations.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/TextField.h"
#include "tests/support/HomepageTest.h"
#include "ui/Toast.h"

using namespace std::chrono_literals;

namespace {

using sandbox::day;

const QString bindCarPath = "/userinfo/bind/veh", unbindCarPath = "/userinfo/unbind/veh",
              bindLicencePath = "/userinfo/bind/drv", unbindLicencePath = "/userinfo/unbind/drv",
              summaryPath = "/userinfo/appindex";

struct Binding : HomepageTest
{
    void unbind(const QString &text, const QString &question = "请确认是否要解除绑定机动车?") const
    {
        person.tap(person.uncoverButtonOf(text));
        ASSERT_TRUE(person.waitFor(question));
    }

    void bindCar(const QString &number) const
    {
        ASSERT_TRUE(person.waitFor("绑定车辆"));
        person.fill("请输入车牌号", number);
        person.tap("确定");
    }

    void save() const
    {
        person.drag({100, 450}, {100, 150}); // the form's end
        person.wait(0.5);
        person.tap("保存");
    }

    QStringList cars() const
    {
        QStringList plates;
        for (const auto &car : SecurityAuth::shared().currentCarArray)
            plates << car->hphm;
        return plates;
    }
};

TEST_F(Binding, AddsAVehicleEverywhere)
{
    start();
    go(openHomeCars);
    ASSERT_TRUE(person.waitFor("您绑定了4辆机动车"));
    person.look("binding_home_cars");
    const auto add = [this] {
        tapBarButton();
        ASSERT_TRUE(person.waitFor("请输入车牌号"));
        person.wait(0.4);
    };
    add();
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("请输入车牌号码"));
    person.look("binding_add_car");
    person.fill("请输入车牌号", "a20n18");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("该机动车不在您名下"));
    person.fill("A20N18", "a66b08");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("您绑定了5辆机动车")) << "back on the list, which follows the summary";
    const auto sent = platform->last(bindCarPath).data;
    EXPECT_EQ(sent, (QJsonObject{{"hpzl", "02"}, {"hphm", "苏A66B08"}, {"fdjh", ""}}));
    person.wait(0.4);

    top().back();
    EXPECT_TRUE(person.waitUntil([this] { return person.reads("5"); })) << "the home page counts it";
    go(openMyCars);
    ASSERT_TRUE(person.waitFor("苏A8Q66D"));
    person.scrollTo("苏A66B08");
    person.look("binding_my_cars_end");
}

TEST_F(Binding, IsFoundAgainWhenItsAnswerIsLost)
{
    start();
    go(openHomeCars);
    tapBarButton();
    for (const auto &path : {bindCarPath, summaryPath})
        platform->cutOff(path);
    bindCar("A66B08");
    EXPECT_TRUE(person.waitFor("网络请求失败，可能已经办理成功，请先到首页核实"));
    person.tap("确定");
    stack().popToRoot();
    person.wait(0.5);
    person.look("binding_unknown");
    person.tap("我的机动车");
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_EQ(top().title(), "") << "nobody is told that he has four, or none";

    platform->allow(summaryPath);
    person.tap("我的机动车");
    EXPECT_TRUE(person.waitFor("您绑定了5辆机动车"));
}

TEST_F(Binding, IsHeardOfWhereverTheUserIs)
{
    start();
    const auto leave = [this](const QString &number) {
        const int sent = platform->count(bindCarPath);
        go(openHomeCars);
        tapBarButton();
        platform->delay(bindCarPath, 300ms);
        bindCar(number);
        ASSERT_TRUE(person.waitUntil([&] { return platform->count(bindCarPath) > sent; }));
        stack().popToRoot();
    };
    leave("A20N18");
    EXPECT_TRUE(person.waitFor("绑定机动车：该机动车不在您名下"));
    leave("A66B08");
    EXPECT_TRUE(person.waitFor("绑定机动车：绑定完成"));
    EXPECT_TRUE(person.waitUntil([this] { return cars().size() == 5; }));

    platform->cutOff(summaryPath);
    NotificationCenter::shared().post("kReloadHomeData");
    person.wait(0.3);
    EXPECT_TRUE(person.sees("绑定完成")) << "what the home page fails to load is no news to him";
    platform->allow(summaryPath);

    platform->cutOff(bindCarPath);
    leave("A66B08");
    platform->cutOff(summaryPath); // as all is when the network is gone
    EXPECT_TRUE(person.waitFor("绑定机动车：网络请求失败，可能已经办理成功"));
    person.wait(6);
    EXPECT_TRUE(person.sees("可能已经办理成功")) << "it stays until he has read it";
    person.look("binding_left");
    person.tap("确定");

    platform->allow(summaryPath);
    reload();
    leave("A66B08");
    SecurityAuth::shared().becomeGuest();
    person.wait(0.5);
    EXPECT_FALSE(person.sees("绑定机动车：")) << "it is nobody else's business";
}

TEST_F(Binding, GoesOnWithWhatTheVehicleWasBoundFor)
{
    start(otherUser);
    const auto bind = [this](const auto &enter, const QString &then) {
        world.accounts[otherUser].plates.clear();
        know(otherUser);
        enter();
        bindCar("A20N18");
        EXPECT_TRUE(person.waitFor(then)) << qPrintable(then);
        person.wait(0.4);
        stack().popToRoot(false);
        person.wait(0.1);
    };
    bind([this] { go(openMyCars); }, "检验有效期止");
    bind([this] { go(openViolationHandling); }, "请选择我的机动车");
    bind([this] { go(openVehicleBusiness, BusinessStyle::PlateReplacement, QString("补换号牌")); },
         "请选择需要办理的机动车");

    world.accounts[otherUser].plates.clear();
    know(otherUser);
    go(openMyCars);
    platform->refuse(summaryPath);
    bindCar("A20N18");
    EXPECT_TRUE(person.waitUntil([this] { return stack().viewControllers().size() == 1; })) << "nobody binds it twice";
}

TEST_F(Binding, UnbindsTheVehicleThatWasMeant)
{
    start();
    go(openMyCars);
    ASSERT_TRUE(person.waitFor("苏AD12345"));
    person.wait(0.4);
    person.look("binding_my_cars");
    person.uncoverButtonOf("苏AD12345");
    person.look("binding_swiped");

    // The list comes anew while the button shows, and once more, shorter, while the question is open.
    reload();
    person.wait(0.3);
    unbind("苏AD12345");
    person.look("binding_unbind");
    world.accounts[user].plates.removeFirst();
    reload();
    ASSERT_TRUE(person.waitUntil([this] { return cars().size() == 3; }));
    person.tap("确定");
    EXPECT_TRUE(person.waitUntilGone("苏AD12345"));
    EXPECT_EQ(platform->last(unbindCarPath).data, (QJsonObject{{"hpzl", "52"}, {"hphm", "苏AD12345"}}));
    EXPECT_TRUE(person.waitUntil([this] { return cars() == QStringList{"苏A5K73", "苏E7W208"}; }));
    person.wait(0.2);

    unbind("苏E7W208");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("非本人机动车，请到窗口办理解绑。"));

    unbind("苏A5K73");
    world.accounts[user].plates.clear();
    reload();
    EXPECT_TRUE(person.waitFor("您还没有绑定机动车"));
    person.tap("确定");
    person.wait(0.4);
    person.look("binding_no_cars");
    EXPECT_EQ(platform->count(unbindCarPath), 1) << "neither somebody else's nor one that is gone";
    top().back();
    EXPECT_EQ(stack().viewControllers().size(), 1);
}

TEST_F(Binding, KeepsAVehicleThatTheServerKeeps)
{
    start(thirdUser);
    platform->refuse(unbindCarPath, "B100001", "该机动车有业务正在办理");
    go(openMyCars);
    ASSERT_TRUE(person.waitFor("粤BD66888"));
    person.wait(0.4);
    unbind("粤BD66888");
    person.tap("取消");
    EXPECT_EQ(platform->count(unbindCarPath), 0);
    person.wait(0.4);
    unbind("粤BD66888");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("该机动车有业务正在办理"));
    EXPECT_TRUE(person.sees("粤BD66888"));
}

TEST_F(Binding, ListsManyVehicles)
{
    start();
    sandbox::Vehicle car = world.vehicles["苏A8Q66D"];
    for (int number = 0; number < 26; ++number) {
        car.record.hphm = "苏B" + sandbox::serial(number, 5);
        world.vehicles[car.record.hphm] = car;
        world.accounts[user].plates.append(car.record.hphm);
    }
    reload();
    ASSERT_TRUE(person.waitUntil([this] { return cars().size() == 30; }));
    go(openMyCars);
    ASSERT_TRUE(person.waitFor("苏A8Q66D"));
    person.scrollTo("苏B00025");
    top().back();
    person.wait(0.4);
    go(openHomeCars);
    ASSERT_TRUE(person.waitFor("您绑定了30辆机动车"));
    person.scrollTo("苏B00025");
}

TEST_F(Binding, TellsWhatIsDueForAVehicle)
{
    struct Case
    {
        const char *plate, *business, *state, *row, *advice;
    };
    enter();
    for (const auto &[plate, business, state, row, advice] : {
             Case{"苏A8Q66D", "1002", "1", "车辆检验", "机动车苏A8Q66D临近检验，马上办理业务。"},
             Case{"苏A8Q66D", "1007", "1", "车辆报废", "机动车苏A8Q66D临近报废年限1年以内，请及时线下处理。"},
             Case{"苏AD12345", "1007", "2", "车辆报废", "机动车苏AD12345逾期未报废，请及时线下处理。"},
             Case{"苏AD12345", "1002", "3", "车辆检验", nullptr},
             Case{"苏E7W208", "1002", "2", "车辆检验", nullptr}, // somebody else's
             Case{"苏A5K73", "1002", "2", "车辆检验", "机动车苏A5K73逾期未检验，马上办理业务。"},
         }) {
        stack().popToRoot(false);
        world.accounts[user].plates = {plate};
        world.vehicles[plate].record.serviceMessage = {{.ywlx = business, .ywzt = state}};
        know(user);
        go(openHomeCars);
        ASSERT_TRUE(person.waitFor(row)) << plate;
        person.wait(0.4);
        person.tap(row);
        person.wait(0.3);
        EXPECT_EQ(person.sees("畅途58858小贴士"), advice != nullptr) << plate;
        if (!advice)
            continue;
        EXPECT_TRUE(person.sees(advice)) << advice;
        person.look(QString("binding_%1_%2").arg(business, state));
        person.tap(person.sees("检验预约") ? "检验预约" : "确定");
        person.wait(0.3);
    }
    EXPECT_TRUE(person.sees("请选择需要办理的机动车")) << "an inspection can be booked at once";
}

TEST_F(Binding, ShowsEveryStateOfAVehicle)
{
    enter();
    auto &cars = SecurityAuth::shared().currentCarArray;
    const auto car = cars.first();
    cars = {car};
    const auto heightOfStates = [&](const QString &states) {
        car->ztStr = states;
        go(openHomeCars);
        person.waitFor("机动车状态");
        person.look("binding_states");
        const qreal high = person.find("机动车状态")->height();
        stack().popToRoot(false);
        return high;
    };
    EXPECT_EQ(heightOfStates("正常"), 44);
    EXPECT_GT(heightOfStates("逾期未检验,违法未处理,达到报废标准公告牌证作废,查封"), 3 * 21) << "one below the other";
}

TEST_F(Binding, BindsAndUnbindsTheLicence)
{
    start(otherUser);
    go(openMyDrivers);
    ASSERT_TRUE(person.waitFor("请输入驾驶证档案编号"));
    person.wait(0.4);
    person.look("binding_add_licence");
    const QPointF row = Person::middleOf(*person.find("请输入驾驶证档案编号"));
    person.tap(QPointF(Person::usualPhone().width() - 25, row.y()));
    person.wait(0.4);
    person.look("binding_licence_help");
    person.tap(QPointF(20, 100));
    person.wait(0.4);
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("请输入档案编号"));
    person.fill("请输入驾驶证档案编号", "320100000000");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("档案编号与您的驾驶证不符"));
    person.fill("320100000000", "320100234567");
    person.tap("确定");
    ASSERT_TRUE(person.waitFor("准驾车型"));
    EXPECT_TRUE(person.waitUntil([] { return SecurityAuth::shared().driverFlag; }));
    EXPECT_EQ(platform->last(bindLicencePath).data, (QJsonObject{{"dabh", "320100234567"}}));
    EXPECT_EQ(SecurityAuth::shared().driverData->qmhz, 1) << "a reminder came with it";
    person.wait(0.4);
    EXPECT_TRUE(person.sees("110101********8515"));
    person.look("binding_licence");

    person.tap("上传照片");
    EXPECT_TRUE(person.waitFor("驾驶证照片状态"));
    stack().pop(false);
    person.tap(QPointF(20, 20)); // closes the sample of a photo
    person.wait(0.4);
    unbind("准驾车型", "请确认是否要解除绑定驾驶证?");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("请输入驾驶证档案编号")) << "one screen back, which is empty again";
    EXPECT_TRUE(person.waitUntil([] { return !SecurityAuth::shared().driverFlag; }));
    EXPECT_EQ(platform->last(unbindLicencePath).data, (QJsonObject{{"dabh", "320100234567"}}));
}

TEST_F(Binding, ClosesOnlyThePageOfTheUnboundLicence)
{
    start();
    go(openMyDrivers);
    ASSERT_TRUE(person.waitFor("准驾车型"));
    person.wait(0.4);
    platform->delay(unbindLicencePath, 500ms);
    unbind("准驾车型", "请确认是否要解除绑定驾驶证?");
    person.tap("确定");
    ASSERT_TRUE(person.waitUntil([this] { return platform->count(unbindLicencePath) == 1; }));
    const auto next = make<BaseViewController>();
    next->setTitle("上传");
    open(next);
    EXPECT_TRUE(person.waitUntil([] { return !SecurityAuth::shared().driverFlag; }));
    EXPECT_EQ(&top(), next.get());
    EXPECT_EQ(stack().viewControllers().size(), 2);
    next->back();
    EXPECT_EQ(stack().viewControllers().size(), 1);
}

TEST_F(Binding, SaysThatTheLicenceWasUnboundElsewhere)
{
    start();
    go(openMyDrivers);
    ASSERT_TRUE(person.waitFor("准驾车型"));
    world.accounts[user].hasLicence = false;
    reload();
    EXPECT_TRUE(person.waitFor("您还没有绑定驾驶证"));
    person.look("binding_licence_gone");
}

TEST_F(Binding, ChangesTheContactDetailsOfTheLicence)
{
    start();
    readQuickly();
    go(changeLicenceContact);
    agreeToNotice();
    ASSERT_TRUE(person.waitFor("档案编号"));
    person.wait(0.4);
    person.look("binding_contact");
    const auto check = platform->last("/userinfo/checkbefore/drv");
    EXPECT_EQ(check.data, (QJsonObject{{"gnid", "2011"}}));
    EXPECT_FALSE(check.ticket.contains("gnid"));

    const auto failsWith = [this](const QString &toast) {
        save();
        EXPECT_TRUE(person.waitFor(toast)) << qPrintable(toast);
    };
    person.fill("someone@example.com", "someone");
    failsWith("邮箱格式错误");
    person.fill("someone", "");
    person.fill("210000", "");
    failsWith("请输入邮政编码");
    person.fill("请输入邮政编号", "210001");
    person.fill("南京市玄武区中山东路1号", " ");
    failsWith("请输入联系地址");
    person.fill(" ", "南京市鼓楼区中山北路26号");
    failsWith("请输入验证码");
    person.tap("获取验证码");
    EXPECT_TRUE(person.waitFor("重新发送("));
    EXPECT_EQ(platform->last("/userinfo/sjhm").data["sjhm"], "13800138000");
    person.fill("请输入手机验证码", "000000");
    failsWith("验证码错误");
    person.fill("000000", "123456");
    person.look("binding_contact_filled");
    save();
    EXPECT_TRUE(person.waitFor("修改完成"));
    EXPECT_EQ(stack().viewControllers().size(), 1);
    const auto sent = platform->last("/userinfo/update/drv");
    EXPECT_EQ(sent.ticket["gnid"], "2011");
    EXPECT_EQ(
        sent.data,
        (QJsonObject{
            {"dzyx", ""}, {"sjhm", "13800138000"}, {"yzbm", "210001"}, {"lxzsxxdz", "南京市鼓楼区中山北路26号"}}));
}

TEST_F(Binding, TakesANewPhoneOfTheAccountIntoTheContactDetails)
{
    const QString phone = "13812345678";
    start();
    readQuickly();
    go(changeLicenceContact);
    agreeToNotice();
    ASSERT_TRUE(person.waitFor("档案编号"));
    person.wait(0.4);
    person.tap("修改用户注册手机号码。");
    ASSERT_TRUE(person.waitFor("原手机号"));
    person.wait(0.4);
    person.fill("请输入手机验证码", "123456");
    person.tap("验证");
    ASSERT_TRUE(person.waitFor("请输入新手机号码"));
    person.wait(0.3);
    person.fill("请输入新手机号码", phone);
    person.fill("请输入手机验证码", "123456");
    platform->cutOff("/userinfo/update/userphone"); // the account tells that it has the number all the same
    person.tap("绑定");
    ASSERT_TRUE(person.waitFor("档案编号"));
    person.wait(0.4);
    EXPECT_TRUE(person.sees(phone));
    person.look("binding_contact_new_phone");

    person.tap("获取验证码");
    ASSERT_TRUE(person.waitFor("重新发送("));
    EXPECT_EQ(platform->last("/userinfo/sjhm").data["sjhm"], phone);
    person.fill("请输入手机验证码", "123456");
    save();
    EXPECT_TRUE(person.waitFor("修改完成"));
    EXPECT_EQ(platform->last("/userinfo/update/drv").data["sjhm"], phone);
}

TEST_F(Binding, ChangesTheContactDetailsOfAVehicle)
{
    start();
    const auto &cars = SecurityAuth::shared().currentCarArray;
    go(changeVehicleContact, *cars.back());
    EXPECT_TRUE(person.waitFor("非本人机动车，不能变更联系方式"));
    readQuickly();
    go(changeVehicleContact, *cars.front());
    agreeToNotice();
    ASSERT_TRUE(person.waitFor("号牌种类"));
    person.wait(0.4);
    person.look("binding_contact_car");
    person.fill("请输入联系地址", "南京市\n");
    EXPECT_TRUE(person.waitUntil([this] { return person.sees("南京市"); }));
    person.scrollTo("请输入手机验证码");
    person.fill("请输入手机验证码", "123456");
    save();
    EXPECT_TRUE(person.waitFor("修改完成"));
    const auto sent = platform->last("/userinfo/update/veh");
    EXPECT_EQ(sent.ticket["gnid"], "1011");
    EXPECT_EQ(sent.data["hphm"], "苏A8Q66D");
    EXPECT_EQ(sent.data["lxzsxxdz"], "南京市\n");
}

TEST_F(Binding, ShowsWhatTheLicencesPointsStandFor)
{
    enter();
    const DriveLicenseVioResult red{.hphm = "苏A8Q66D",
                                    .wfsj = day(-31) + " 17:26:00",
                                    .wfdz = "汉中门大街与虎踞路路口<b>东侧</b>",
                                    .wfms = "驾驶机动车违反道路交通信号灯通行的，以及在路口停车等候时占用非机动车道的",
                                    .fkje = "200",
                                    .wfjfs = "6",
                                    .jkbj = "1",
                                    .clsj = day(-20) + " 10:00:00"};
    go(openScoreDetail, QList{red, DriveLicenseVioResult{.hphm = "苏AD12345", .jkbj = "0"}, red});
    ASSERT_TRUE(person.waitFor("已缴款"));
    person.wait(0.4);
    person.look("binding_score");
    for (const auto text : {"车牌号：苏A8Q66D", "<b>东侧</b>", "罚款：200元  记分：6分", "未缴款"})
        EXPECT_TRUE(person.sees(text)) << text;
}

} // namespace
