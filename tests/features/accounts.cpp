#include "core/BaseServerUserinfoServices.h"
#include "core/RememberMe.h"
#include "features/signin/LoginRegisterManager.h"
#include "features/signin/signin.h"
#include "platform/Documents.h"
#include "sandbox/World.h"
#include "tests/support/PlatformTest.h"

using namespace std::chrono_literals;

namespace {

struct Accounts : PlatformTest
{
    LoginRegisterManager &manager = LoginRegisterManager::shared();

    Reply<BaseUserLoginResultData> enter(const Authentication &who) const
    {
        return replyOf<BaseUserLoginResultData>([&](const auto &answer) { manager.login(who, answer); });
    }

    template<class T, class Model>
    Reply<T> step(void (LoginRegisterManager::*request)(const Model &, Answer<T>), const Model &model) const
    {
        return replyOf<T>([&](const auto &answer) { (manager.*request)(model, answer); });
    }
};

sandbox::Answer picture()
{
    QImage image(2, 2, QImage::Format_RGB32);
    image.fill(Qt::red);
    QByteArray png;
    QBuffer buffer(&png);
    image.save(&buffer, "PNG");
    return sandbox::Answer::picture(png);
}

} // namespace

TEST_F(Accounts, APasswordTravelsEncodedAndIsKeptAsTyped)
{
    const QString typed = "a&b+c d%密~";
    platform->state<sandbox::World>().accounts[user].password = typed;
    ASSERT_TRUE(enter({user, typed, " "}).ok());
    const auto sent = platform->last("/ssoProxy/login").ticket;
    EXPECT_EQ(sent["password"], "a%26b%2Bc%20d%25%E5%AF%86~");
    EXPECT_FALSE(sent.contains("captcha"));
    EXPECT_EQ(RememberMe::keyChainByKey("qiropassword"), typed);

    EXPECT_FALSE(enter({otherUser, "wrong"}).ok());
    EXPECT_EQ(RememberMe::keyChainByKey("qiroUserid"), user);
    EXPECT_TRUE(replyOf<BaseUserLoginResultData>(signInSilently).ok());
}

TEST_F(Accounts, ALateSignInIsNobodys)
{
    ASSERT_TRUE(enter({user, password}).ok());
    forgetStoredUser(Forget::Password);
    SecurityAuth::shared().becomeGuest();
    platform->delay("/ssoProxy/login", 200ms);
    for (const auto leave :
         {+[] { SecurityAuth::shared().becomeGuest(); }, +[] { SecurityAuth::shared().abandonSignIn(); }}) {
        std::optional<Reply<BaseUserLoginResultData>> late;
        manager.login({user, password}, [&](const auto &reply) { late = reply; });
        leave();
        ASSERT_TRUE(waitUntil([&] { return late.has_value(); }));
        EXPECT_FALSE(late->ok());
        EXPECT_TRUE(late->message.isNull());
        EXPECT_FALSE(SecurityAuth::shared().loginFlag);
        EXPECT_EQ(SecurityAuth::shared().sessionId(), "");
        EXPECT_TRUE(RememberMe::keyChainByKey("qiropassword").isNull());
    }
}

TEST_F(Accounts, ASuccessWithoutTokenAndServerIsNoSignIn)
{
    for (const QJsonValue &data : {QJsonValue(), QJsonValue(QJsonObject()), QJsonValue(QJsonObject{{"enctn", "t"}})}) {
        platform->answerWith("/ssoProxy/login", data);
        EXPECT_EQ(enter({user, password}).message, "数据未知错误");
        EXPECT_FALSE(SecurityAuth::shared().loginFlag);
        EXPECT_TRUE(RememberMe::keyChainByKey("qiroUserid").isNull());
    }
}

TEST_F(Accounts, AUserIsForgottenAsFarAsIsAsked)
{
    enter({user, password});
    RememberMe::savaData("picture", "qiroUserPhoto" + user);
    const auto name = [] { return RememberMe::getObjectFromRememberMeByKey("qiroUserName").toString(); };

    forgetStoredUser(Forget::Password);
    EXPECT_TRUE(RememberMe::keyChainByKey("qiropassword").isNull());
    EXPECT_EQ(SecurityAuth::shared().sessionId(), "");
    EXPECT_EQ(RememberMe::keyChainByKey("qiroUserid"), user);

    RememberMe::setKeyChainWithValue(user, "qiroUserid");
    forgetStoredUser(Forget::Traces);
    EXPECT_TRUE(RememberMe::keyChainByKey("qiroUserid").isNull());
    EXPECT_TRUE(name().isEmpty());
    EXPECT_FALSE(RememberMe::readData("qiroUserPhoto" + user));
    EXPECT_EQ(RememberMe::getAccountHistoryList(), QStringList(user));
}

TEST_F(Accounts, APictureIsFiledUnderItsOwnerOrNotAtAll)
{
    const auto pictureOf = [](const QString &who) { return RememberMe::readData("qiroUserPhoto" + who); };
    platform->answerWith("/profile/getprofile", picture());
    platform->delay("/profile/getprofile", 200ms);
    enter({user, password});
    manager.getUserHeadPortrait();
    enter({otherUser, password});
    manager.getUserHeadPortrait();
    EXPECT_TRUE(waitUntil([&] { return pictureOf(otherUser).has_value(); }));
    EXPECT_FALSE(pictureOf(user));
}

TEST_F(Accounts, TheRecordIsKeptForTheNextStartWhereNobodyElseCanReadIt)
{
    enter({user, password});
    const Ticket kept{.loadCache = "1"};
    bool answered = false;
    request<BaseServerUserinfoServices>(kept, [&](const auto &) { answered = true; });
    ASSERT_TRUE(ask<BaseServerUserinfoServices>(Ticket{}).ok());
    EXPECT_FALSE(answered) << "there was nothing to answer with";

    BaseServerUserinfoServices::needToCleanTableData();
    platform->refuse("/userinfo/basic", "C100008");
    EXPECT_FALSE(ask<BaseServerUserinfoServices>(Ticket{}).ok());
    EXPECT_EQ(ask<BaseServerUserinfoServices>(kept).data.sfzmhm, user);

    QDirIterator files(qEnvironmentVariable("QIRO_HOME"), QDir::Files, QDirIterator::Subdirectories);
    while (files.hasNext()) {
        const QByteArray bytes = readFile(files.next()).value_or("");
        for (const QString &secret : {user, password, SecurityAuth::shared().userinfo.enctn})
            EXPECT_FALSE(bytes.contains(secret.toUtf8())) << files.filePath().toStdString();
    }
}

TEST_F(Accounts, AForgottenPasswordIsReplacedAtTheAccountsOwnServer)
{
    UserModel model{.idNumber = user, .name = "李小雨", .phoneCode = "123456", .password = "another1"};
    const auto phone = step(&LoginRegisterManager::findPwdFirstStep, model);
    EXPECT_EQ(phone.data, "138****8000");
    EXPECT_EQ(SecurityAuth::shared().hostUrl(), platform->provinceUrl());
    EXPECT_TRUE(step(&LoginRegisterManager::findPwdSecondStep, model).ok());
    EXPECT_TRUE(step(&LoginRegisterManager::findPwdThirdStep, model).ok());
    EXPECT_TRUE(enter({user, "another1"}).ok());

    // Where the national service names no server the present one goes on; where it refuses, the step is over.
    platform->answerWith("/user/forgetPassHost", QJsonObject());
    EXPECT_TRUE(step(&LoginRegisterManager::findPwdFirstStep, model).ok());
    const int asked = platform->count("/user/queryuser");
    platform->refuse("/user/forgetPassHost", "B100001", "用户不存在");
    EXPECT_EQ(step(&LoginRegisterManager::findPwdFirstStep, model).message, "用户不存在");
    EXPECT_EQ(platform->count("/user/queryuser"), asked);

    platform->allow("/user/forgetPassHost");
    platform->answerWith("/user/queryuser", QJsonValue(""));
    EXPECT_FALSE(step(&LoginRegisterManager::findPwdFirstStep, model).ok()) << "no phone to send the code to";
}

TEST_F(Accounts, ALateSearchForAServerMovesNobodyElse)
{
    platform->answerWith("/user/forgetPassHost", QJsonObject{{"host", "http://elsewhere/"}});
    platform->delay("/user/forgetPassHost", std::chrono::milliseconds(300));
    std::optional<Reply<Nothing>> late;
    LoginRegisterManager::shared().findAccountServer({.yhdh = otherUser}, [&](const auto &reply) { late = reply; });
    ASSERT_TRUE(enter({user, password}).ok());
    ASSERT_TRUE(waitUntil([&] { return late.has_value(); }));
    EXPECT_FALSE(late->ok());
    EXPECT_EQ(SecurityAuth::shared().hostUrl(), platform->provinceUrl());
}
