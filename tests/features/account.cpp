#include "features/account/account.h"

#include "core/BaseServerUserinfoServices.h"
#include "platform/Image.h"
#include "platform/NotificationCenter.h"
#include "tests/support/ScreenTest.h"

using namespace std::chrono_literals;

namespace {

struct PersonalCentre : ScreenTest
{
    void openCentre()
    {
        stack().popToRoot(false);
        open(makeUserViewController());
    }

    void openRow(const QString &row)
    {
        openCentre();
        ASSERT_TRUE(person.scrollTo(row));
        ASSERT_TRUE(person.tap(row));
        person.settle();
    }

    static QString kept(const QString &name) { return RememberMe::getObjectFromRememberMeByKey(name).toString(); }
    static std::optional<QByteArray> pictureOf(const QString &who)
    {
        return RememberMe::readData("qiroUserPhoto" + who);
    }

    void typeCode(const QString &placeholder = "请输入手机验证码") const
    {
        ASSERT_TRUE(person.tap("获取验证码"));
        ASSERT_TRUE(person.waitFor("重新发送"));
        person.fill(placeholder, "123456");
    }

    void pickPicture()
    {
        choosePhoto(QPointF(Person::usualPhone().width() / 2.0, 64 + 40), Image::named("news_banner").pixels());
    }
};

TEST_F(PersonalCentre, LeadsToEverythingThatIsTheUsers)
{
    struct Way
    {
        const char *row, *opens;
    };
    static constexpr Way ways[] = {
        {"我的信息", "上次更新时间"},       {"我的机动车", "检验有效期止"},     {"我的驾驶证", "准驾车型"},
        {"我的学习驾驶证明", "证明编号："}, {"默认城市", "区域列表"},           {"登录密码修改", "请输入原密码"},
        {"手势密码修改", "请输入登录密码"}, {"删除账户", "320106198511234023"}, {"暂停账户", "李小雨"},
        {"启用账户", "请输入证件号码"},
    };
    enter();
    for (const Way &way : ways) {
        openRow(way.row);
        EXPECT_TRUE(person.waitFor(way.opens)) << way.row;
        person.look(QString("account_") + way.row);
    }
    openCentre();
    person.wait(0.1);
    person.look("account");
    person.scrollTo("启用账户");
    person.look("account_end");
}

TEST_F(PersonalCentre, BelongsToTheUserOfTheMoment)
{
    enter();
    openCentre();
    EXPECT_TRUE(person.waitFor("李小雨"));
    for (const QString &next : {otherUser, QString()}) {
        next.isEmpty() ? SecurityAuth::shared().becomeGuest() : enterAs(next);
        open(make<BaseViewController>());
        stack().pop(false);
        EXPECT_TRUE(person.waitFor(next.isEmpty() ? "未登录" : "王建国"));
        EXPECT_FALSE(person.sees("李小雨"));
    }
    person.tap("我的机动车");
    person.tap(QPointF(Person::usualPhone().width() / 2.0, 64 + 40));
    EXPECT_EQ(frame.asked, QStringList(2, "sign-in"));
    EXPECT_FALSE(person.sees("拍照"));
    openRow("默认城市");
    EXPECT_TRUE(person.waitFor("区域列表"));
    openRow("启用账户");
    EXPECT_TRUE(person.waitFor("请输入证件号码"));
}

TEST_F(PersonalCentre, TakesAPictureOfTheUser)
{
    enter();
    openCentre();
    platform->refuse("/profile/profileSave", "B100001", "图片过大");
    pickPicture();
    EXPECT_TRUE(person.waitFor("图片过大"));
    EXPECT_FALSE(pictureOf(user));

    platform->allow("/profile/profileSave");
    pickPicture();
    EXPECT_TRUE(person.waitFor("头像上传成功"));
    EXPECT_TRUE(pictureOf(user));
    person.look("account_picture");

    platform->delay("/profile/profileSave", 400ms);
    const int sent = platform->count("/profile/profileSave");
    pickPicture();
    ASSERT_TRUE(person.waitUntil([&] { return platform->count("/profile/profileSave") > sent; }));
    SecurityAuth::shared().becomeGuest();
    RememberMe::removeDataForKey("qiroUserPhoto" + user);
    enterAs(otherUser);
    person.wait(0.6);
    EXPECT_FALSE(pictureOf(user) || pictureOf(otherUser)) << "who sent it has gone";
}

TEST_F(PersonalCentre, ChangesContactDetails)
{
    enter();
    auto &record = world.accounts[user].record;
    record.zcsj = "2021年6月18日 下午两点";
    record.yjdz = "玄武区珠江路455号";
    openRow("我的信息");
    EXPECT_TRUE(person.waitFor(record.zcsj)) << "a time of another form is shown as it is";
    EXPECT_TRUE(person.sees("上次更新时间：2024-03-05 09:30"));
    person.tap("电子邮箱");
    EXPECT_TRUE(person.waitFor("未包含省份"));

    struct Edit
    {
        const char *row, *typed, *answer;
    };
    static constexpr Edit edits[] = {
        {"联系地址", "江苏省南京市1号", "10个字以上"},
        {"联系地址", "江苏省南京市鼓楼区中山北路28号", "保存成功"},
        {"电子邮箱", "somebody", "邮箱格式错误"},
        {"电子邮箱", "li@example.com", "保存成功"},
        {"邮政编码", "21000", "邮编位数为6位"},
        {"邮政编码", "+21000", "请输入数字"},
        {"邮政编码", "210009", "保存成功"},
    };
    for (const Edit &edit : edits) {
        ASSERT_TRUE(person.tap(edit.row));
        ASSERT_TRUE(person.waitFor("保存"));
        person.wait(0.4);
        for (int i = 0; i < 30; ++i)
            person.press(Qt::Key_Backspace);
        person.type(edit.typed);
        person.look(QString("account_edit_") + edit.row);
        person.tap("保存");
        EXPECT_TRUE(person.waitFor(edit.answer)) << edit.typed;
        if (top().title() != "我的信息")
            top().back();
        person.wait(0.4);
        ASSERT_TRUE(person.waitUntilGone("加载中..."));
    }
    EXPECT_EQ(record.yjdz, "江苏省南京市鼓楼区中山北路28号");
    EXPECT_EQ(record.dzyx, "li@example.com");
    EXPECT_EQ(record.yzbm, "210009");
    EXPECT_TRUE(person.sees("li@example.com"));
    person.look("account_details");

    platform->cutOff("/userinfo/update/userdetail");
    person.tap("邮政编码");
    person.wait(0.4);
    person.press(Qt::Key_Backspace);
    person.type("8");
    person.tap("保存");
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    person.tap("确定");
    EXPECT_EQ(top().title(), "邮政编码");

    platform->allow("/userinfo/update/userdetail");
    platform->delay("/userinfo/update/userdetail", 300ms);
    const int sent = platform->count("/userinfo/update/userdetail");
    person.tap("保存");
    person.wait(0.1);
    person.tap("保存");
    EXPECT_TRUE(person.waitFor("保存成功"));
    EXPECT_EQ(platform->count("/userinfo/update/userdetail"), sent + 1);
}

TEST_F(PersonalCentre, EditsOnlyWhatTheServerHasNow)
{
    enter();
    openRow("我的信息");
    ASSERT_TRUE(person.waitFor("上次更新时间"));
    top().back();
    world.accounts[user].record.dzyx = "new@example.com"; // on another phone
    platform->cutOff("/userinfo/basic");
    openRow("我的信息");
    ASSERT_TRUE(person.waitFor("网络请求失败"));
    person.tap("邮政编码");
    EXPECT_EQ(top().title(), "我的信息") << "the old address would be saved along with the postcode";
    person.waitUntilGone("加载中...");
    platform->allow("/userinfo/basic");
    person.tap("邮政编码");
    EXPECT_TRUE(person.waitFor("new@example.com"));
}

TEST_F(PersonalCentre, SendsCodesToThePhoneThatTheServerNames)
{
    enter();
    openRow("我的信息");
    world.accounts[user].record.sjhm = "13600136000"; // at a counter
    openRow("删除账户");
    EXPECT_EQ(kept("qiroPhone"), "13600136000");
    platform->cutOff("/userinfo/basic");
    RememberMe::setObjectToRememberMeWithValue("13500135000", "qiroPhone");
    openRow("暂停账户");
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    EXPECT_TRUE(person.sees("136****6000"));
    EXPECT_EQ(kept("qiroPhone"), "13500135000") << "what was known before says nothing new";
}

TEST_F(PersonalCentre, ReplacesThePhoneInTwoSteps)
{
    enter();
    openRow("我的信息");
    person.tap("手机号码");
    ASSERT_TRUE(person.waitFor("原手机号"));
    person.wait(0.4);
    person.look("account_phone_old");
    person.fill("请输入手机验证码", "111111");
    person.tap("验证");
    EXPECT_TRUE(person.waitFor("验证码错误"));
    person.fill("111111", "123456");
    person.tap("验证");
    ASSERT_TRUE(person.waitFor("请输入新手机号码"));
    person.wait(0.3);
    person.look("account_phone_new");

    person.tap("获取验证码");
    EXPECT_TRUE(person.waitFor("请输入新的手机号码"));
    person.fill("请输入新手机号码", "13800138000");
    person.tap("绑定");
    EXPECT_TRUE(person.waitFor("不能与原号码相同"));
    person.fill("13800138000", "13812345678");
    typeCode();
    EXPECT_EQ(platform->last("/userinfo/sjhm").text("sjhm"), "13812345678");
    person.tap("绑定");
    EXPECT_TRUE(person.waitFor("绑定完成"));
    EXPECT_TRUE(person.waitFor("138****5678"));
    EXPECT_EQ(world.accounts[user].record.sjhm, "13812345678");
    EXPECT_EQ(kept("qiroPhone"), "13812345678");
}

TEST_F(PersonalCentre, ReplacesThePassword)
{
    struct Try
    {
        const char *old, *typed, *again, *answer;
    };
    static constexpr Try tries[] = {
        {"qiro2024", "Another1", "Another1", "用户输入的原密码错误"},
        {"Qiro2024", "12345678", "12345678", "密码由6-16个字符组成"},
        {"Qiro2024", "Another1", "", "两次输入的密码不一致"},
        {"Qiro2024", "Qiro2024", "Qiro2024", "新密码不能与旧密码相同"},
        {"Qiro2024", "Another1", "Another1", "修改成功，请重新登录"},
    };
    enter();
    for (const Try &each : tries) {
        openRow("登录密码修改");
        person.fill("请输入原密码", each.old);
        person.fill("请输入新密码", each.typed);
        if (*each.again)
            person.fill("请再次输入新密码", each.again);
        EXPECT_TRUE(frame.asked.isEmpty());
        person.tap("确定");
        EXPECT_TRUE(person.waitFor(each.answer)) << each.answer;
        person.look("account_password");
    }
    EXPECT_EQ(frame.asked, QStringList("sign-out"));
    EXPECT_EQ(world.accounts[user].password, "Another1");
}

TEST_F(PersonalCentre, OffersASignInWhenNobodyKnowsThePassword)
{
    enter();
    openRow("登录密码修改");
    person.fill("请输入原密码", password);
    person.fill("请输入新密码", "Another1");
    person.fill("请再次输入新密码", "Another1");
    platform->cutOff("/userinfo/update/passwd");
    person.tap("确定");
    ASSERT_TRUE(person.waitFor("是否重新登录"));
    person.wait(0.4);
    person.look("account_password_unknown");
    person.pick({"取消"});
    EXPECT_TRUE(frame.asked.isEmpty());
    RememberMe::setKeyChainWithValue("Outdated1", "qiropassword");
    person.tap("确定");
    ASSERT_TRUE(person.waitFor("是否重新登录")) << "the server judges, not what this phone remembers";
    person.wait(0.4);
    person.tap("确定");
    EXPECT_EQ(frame.asked, QStringList("sign-out"));
}

TEST_F(PersonalCentre, ForgetsADeletedAccountWhateverIsOpen)
{
    enter();
    openRow("删除账户");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("请输入手机验证码"));
    typeCode("输入手机验证码");
    platform->refuse("/userinfo/deleteself", "B100001", "您有未办结的业务");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("您有未办结的业务"));
    person.look("account_delete");
    EXPECT_EQ(RememberMe::keyChainByKey("qiroUserid"), user);

    platform->allow("/userinfo/deleteself");
    platform->delay("/userinfo/deleteself", 300ms);
    ASSERT_TRUE(person.waitUntilGone("删除中..."));
    person.tap("确定");
    top().back();
    EXPECT_TRUE(person.waitFor("删除完成"));
    EXPECT_EQ(frame.asked, QStringList("sign-out"));
    EXPECT_FALSE(world.accounts.contains(user));
    EXPECT_TRUE(RememberMe::keyChainByKey("qiropassword").isEmpty());
    EXPECT_TRUE(kept("qiroPhone").isEmpty());
}

TEST_F(PersonalCentre, ForgetsADeletedAccountWhoseUserWasSignedOut)
{
    for (const bool somebodyCame : {false, true}) {
        enter();
        openRow("删除账户");
        typeCode("输入手机验证码");
        platform->answerWith("/userinfo/deleteself", {});
        platform->delay("/userinfo/deleteself", 300ms);
        const int sent = platform->count("/userinfo/deleteself");
        person.tap("确定");
        ASSERT_TRUE(person.waitUntil([&] { return platform->count("/userinfo/deleteself") > sent; }));
        SecurityAuth::shared().becomeGuest();
        if (somebodyCame)
            enterAs(otherUser);
        person.wait(0.5);
        EXPECT_EQ(RememberMe::keyChainByKey("qiroUserid"), somebodyCame ? otherUser : QString());
        EXPECT_EQ(SecurityAuth::shared().loginFlag, somebodyCame);
        EXPECT_TRUE(frame.asked.isEmpty());
    }
}

struct Suspension : PersonalCentre
{
    void prove(const QString &who) const
    {
        const auto &account = world.accounts[who];
        person.fill("请输入证件号码", who);
        person.fill("请输入姓名", account.record.xm);
        person.fill("请输入登录密码", password);
        person.fill("请输入手机号码", account.record.sjhm);
        person.tap("下一步");
    }

    void enable(const QString &who)
    {
        openRow("启用账户");
        prove(who);
        ASSERT_TRUE(person.waitFor("收到的短信验证码"));
        person.wait(0.4);
        typeCode();
        person.look("account_enable");
        person.tap("验证");
        ASSERT_TRUE(person.waitFor("账号启用成功"));
    }
};

TEST_F(Suspension, EndsWithTheSameUser)
{
    enter();
    openRow("暂停账户");
    typeCode("输入手机验证码");
    person.tap(Person::middleOf(*person.find("您将不能登录本系统")) + QPointF(0, 50)); // reads as the title does
    ASSERT_TRUE(person.waitFor("暂停完成"));
    SecurityAuth::shared().becomeGuest(); // as the frame does
    EXPECT_TRUE(signIn(user, password).message.contains("已暂停"));

    enable(user);
    EXPECT_EQ(frame.asked, QStringList({"sign-out", "sign-in"}));
    EXPECT_TRUE(signIn(user, password).ok());
}

TEST_F(Suspension, OfAnotherAccountLeavesTheSignedInUserWhereHeIs)
{
    enter();
    const SecurityAuth &session = SecurityAuth::shared();
    const QString id = session.sessionId(), host = session.hostUrl();
    const auto isBack = [&] { return session.sessionId() == id && session.hostUrl() == host; };
    platform->answerWith("/user/forgetPassHost", QJsonObject{{"host", platform->nationalUrl()}});

    openRow("启用账户");
    prove(thirdUser);
    EXPECT_TRUE(person.waitFor("无需启用"));
    EXPECT_TRUE(isBack());

    world.accounts[thirdUser].isSuspended = true;
    platform->delay("/user/queryDisableUser", 300ms);
    ASSERT_TRUE(person.waitUntilGone("验证中..."));
    person.tap("下一步");
    EXPECT_FALSE(isBack());
    const auto listener = std::make_shared<int>();
    NotificationCenter::shared().observe(listener, "toReLogin", [](const auto &) {
        ADD_FAILURE() << "the session only rests while the home page asks for something";
    });
    EXPECT_FALSE(ask<BaseServerUserinfoServices>(Ticket{}).ok());
    top().back();
    EXPECT_TRUE(isBack());
    person.wait(0.5);
    EXPECT_TRUE(isBack());

    platform->allow("/user/queryDisableUser");
    enable(thirdUser);
    EXPECT_EQ(platform->last("/user/enableUser").host, QUrl(platform->nationalUrl()).authority());
    EXPECT_TRUE(isBack());
    EXPECT_TRUE(frame.asked.isEmpty());
    EXPECT_FALSE(world.accounts[thirdUser].isSuspended);
    openRow("我的信息");
    EXPECT_TRUE(person.waitFor("李小雨"));
}

} // namespace
