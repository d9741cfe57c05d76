#include "features/binding/binding.h"
#include "features/home/home.h"
#include "platform/NotificationCenter.h"
#include "tests/support/ScreenTest.h"

namespace {

const QString busy = "系统繁忙，请稍后再试";

/// Somebody who says for whom he drives.
struct Units : ScreenTest
{
    void openUnits(const QString &who)
    {
        enterAs(who);
        go(openBindingUnits);
        person.settle();
    }
    void search(const QString &name) const
    {
        person.fill("搜索单位名称", name);
        person.press(Qt::Key_Return);
        person.settle();
    }
    /// What stands below a vehicle's plate.
    void pressActionOf(const QString &plate) const
    {
        ASSERT_TRUE(person.scrollTo(plate));
        const auto action = [&] {
            const auto *cell = person.find(plate)->superview()->superview()->superview();
            return cell->convertTo(*cell->window(), QPointF(60, cell->height() - 24));
        };
        while (action().y() > Person::usualPhone().height())
            person.turnWheel({180, 400}, -100);
        person.tap(action());
        person.settle();
    }
    QString asked(const QString &path, const char *field) const { return platform->last(path).text(field); }
};

} // namespace

TEST_F(Units, TakesALicenceForAUnit)
{
    openUnits(user);
    person.look("units_licence");
    person.pick({"驾驶证挂靠申请"});
    for (const auto &[name, answer] : {std::pair{"南", "搜索关键字至少要包含2个汉字"}, {"火星", "暂无靠绑单位信息"}}) {
        search(name);
        EXPECT_TRUE(person.waitFor(answer));
        person.fill(name, "");
    }
    search("南京");
    person.look("units_search");
    platform->refuse("/userinfo/linktranspcorps", "B100001", busy);
    person.press(Qt::Key_Return);
    person.pick({"南京紫金物流有限公司"});
    person.look("units_licence_form");
    person.pick({"提交"});
    EXPECT_TRUE(person.sees("请选择营运类型"));
    person.pick({"营运类型", "危险品运输"});
    person.fill("请输入", "CY 320100");
    person.pick({"从业资格发证日期", "确定"});

    platform->cutOff("/userinfo/link/drv");
    person.pick({"提交"});
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    for (int i = 0; i < 3; ++i) { // past the words, the form and the search
        person.press(Qt::Key_Escape);
        person.settle();
    }
    EXPECT_TRUE(person.waitFor("申请挂靠中")) << "only the answer was lost";
    EXPECT_TRUE(person.sees("南京紫金物流有限公司"));
    person.look("units_licence_pending");
    EXPECT_EQ(asked("/userinfo/link/drv", "xh"), user);
    EXPECT_EQ(asked("/userinfo/link/drv", "yylx"), "R");
    EXPECT_EQ(asked("/userinfo/link/drv", "fzrq"), sandbox::day(0));
}

TEST_F(Units, TakesAVehicleForAUnit)
{
    openUnits(user);
    person.pick({"机动车申请"});
    person.look("units_vehicles");
    platform->refuse("/userinfo/link/check", "B100001", busy);
    pressActionOf("苏A5K73");
    EXPECT_TRUE(person.sees(busy));
    EXPECT_EQ(top().title(), "绑定单位申请");
    platform->allow("/userinfo/link/check");
    pressActionOf("苏A5K73");
    search("旅游");
    person.pick({"南京钟山旅游客运有限公司"});
    person.pick({"营运类型", "旅游客运", "营运范围", "省际", "行驶记录仪", "否", "提交"});
    EXPECT_TRUE(person.sees("请选择GPS"));
    person.pick({"GPS", "是"});
    person.look("units_vehicle_form");
    person.pick({"提交"});
    person.wait(0.4);
    person.settle();
    EXPECT_TRUE(person.scrollTo("申请挂靠中"));
    const sandbox::Call sent = platform->last("/userinfo/link/veh");
    EXPECT_EQ(sent.text("xh"), world.vehicles["苏A5K73"].record.xh);
    EXPECT_EQ(sent.text("ysfw") + sent.text("sfxsjly") + sent.text("sfgps"), "221");
    EXPECT_EQ(sent.text("qyfzjg"), "苏A");
}

TEST_F(Units, ShowsAnApplicationThatSucceedsAfterItsFormWasLeft)
{
    openUnits(user);
    person.pick({"驾驶证挂靠申请"});
    search("南京");
    person.pick({"南京紫金物流有限公司", "营运类型", "货运"});
    person.fill("请输入", "CY320100");
    person.pick({"从业资格发证日期", "确定"});
    platform->delay("/userinfo/link/drv", std::chrono::milliseconds(1500));
    person.tap("提交");
    for (int screens = 0; screens < 2; ++screens) {
        person.press(Qt::Key_Escape);
        person.wait(0.5);
    }
    EXPECT_TRUE(person.sees("驾驶证挂靠申请"));
    EXPECT_TRUE(person.waitFor("申请挂靠中"));
}

TEST_F(Units, AsksAgainForAListThatFailed)
{
    platform->refuse("/userinfo/linkvehs", "B100001", busy);
    openUnits(user);
    person.pick({"机动车申请"});
    EXPECT_TRUE(person.sees(busy));
    platform->allow("/userinfo/linkvehs");
    person.pick({"驾驶证申请", "机动车申请"});
    EXPECT_TRUE(person.sees("苏A8Q66D"));
}

TEST_F(Units, EndsTheAffiliationThatWasPressed)
{
    openUnits(user);
    person.pick({"机动车申请"});
    pressActionOf("苏AD12345");
    person.look("units_end");
    person.pick({"取消"});
    EXPECT_EQ(platform->count("/userinfo/unlink"), 0);
    pressActionOf("苏AD12345");
    platform->refuse("/userinfo/unlink", "B100001", busy);
    person.pick({"确定"});
    EXPECT_TRUE(person.sees(busy));
    platform->allow("/userinfo/unlink");
    platform->refuse("/userinfo/linkvehs", "B100001", busy);
    pressActionOf("苏AD12345");
    person.pick({"确定"});
    EXPECT_EQ(asked("/userinfo/unlink", "xh"), world.vehicles["苏AD12345"].record.xh);
    ASSERT_TRUE(person.scrollTo("苏AD12345"));
    EXPECT_TRUE(person.sees("解除挂靠中")) << "though the list couldn't be loaded anew";
}

TEST_F(Units, BindsWhatIsMissingFirst)
{
    openUnits(otherUser);
    person.look("units_bind_licence");
    person.pick({"获取验证码"});
    person.fill("请输入手机验证码", "123456");
    person.pick({"完成"});
    EXPECT_TRUE(person.waitFor("绑定成功"));
    EXPECT_EQ(top().title(), "首页");
    EXPECT_TRUE(world.licenceOf(otherUser));

    go(openBindingUnits);
    person.pick({"机动车申请"});
    person.look("units_bind_vehicle");
    person.fill("请输入车牌号", "a20n18");
    person.pick({"确定"});
    EXPECT_TRUE(person.waitFor("绑定完成"));
    EXPECT_EQ(top().title(), "首页");

    go(openBindingUnits);
    person.pick({"机动车申请"});
    EXPECT_TRUE(person.sees("苏A20N18"));
    SecurityAuth::shared().currentCarArray.clear();
    NotificationCenter::shared().post("CarOrDriverChanged");
    EXPECT_TRUE(person.waitFor("请输入车牌号")) << "the page follows what is bound";
}

TEST_F(Units, NobodyBindsAgainWhatIsOnlyBeingRenewed)
{
    world.accounts[user].hasLicence = false;
    openUnits(user);
    renewSummary(); // a licence was bound, perhaps
    person.pick({"机动车申请"});
    EXPECT_TRUE(person.sees("苏A8Q66D"));
}

TEST_F(Units, ABindingLeavesAloneWhatIsTypedMeanwhile)
{
    openUnits(otherUser);
    person.pick({"获取验证码"});
    person.fill("请输入手机验证码", "123456");
    platform->delay("/userinfo/bind/drv", std::chrono::seconds(1));
    person.tap("完成");
    person.tap("机动车申请");
    person.fill("请输入车牌号", "A20N18");
    EXPECT_TRUE(person.waitFor("绑定成功"));
    person.settle();
    EXPECT_EQ(top().title(), "绑定单位申请");
    EXPECT_TRUE(person.sees("A20N18"));
}
