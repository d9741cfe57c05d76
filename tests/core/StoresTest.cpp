#include "core/BaseBuffer.h"
#include "core/CacheServer.h"
#include "core/HTTPClientManager.h"
#include "core/MessageDBManager.h"
#include "core/RememberMe.h"
#include "platform/Documents.h"
#include "platform/Keychain.h"
#include "tests/support/PlatformTest.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/resource.h>

struct Vehicle
{
    QString hphm;
};
BOOST_DESCRIBE_STRUCT(Vehicle, (), (hphm))

struct Summary
{
    QList<Vehicle> vehs;
    std::optional<Vehicle> drvs;
};
BOOST_DESCRIBE_STRUCT(Summary, (), (vehs, drvs))

class StoresTest : public testing::Test
{
protected:
    void SetUp() override
    {
        for (const QString &path : {cachesPath(), documentsPath()})
            QDir(path).removeRecursively();
        BaseBuffer::sharedInstance().clear();
    }

    static void overwrite(const QString &path, qint64 from, qint64 size)
    {
        QFile file(path);
        ASSERT_TRUE(file.open(QIODevice::ReadWrite) && file.seek(from));
        file.write(QByteArray(size, 'x'));
    }

    // As if the disk were full for every file that grows beyond this.
    static void limitFiles(rlim_t bytes)
    {
        std::signal(SIGXFSZ, SIG_IGN);
        const rlimit limit{bytes, RLIM_INFINITY};
        ASSERT_EQ(setrlimit(RLIMIT_FSIZE, &limit), 0);
    }
    void TearDown() override { limitFiles(RLIM_INFINITY); }
};

TEST_F(StoresTest, RememberedTextsAreEncipheredForThisInstallation)
{
    RememberMe::setObjectToRememberMeWithValue("13800138000", "qiroPhone");
    RememberMe::setObjectToRememberMeWithValue("", "qiroUserName");
    RememberMe::setObjectToRememberMeWithValue(QVariantList{"a", "b"}, "searches");
    RememberMe::setBoolRemembermeWithValue(true, "qiroIsAutologin");
    EXPECT_EQ(RememberMe::getObjectFromRememberMeByKey("qiroPhone"), "13800138000");
    EXPECT_EQ(RememberMe::getObjectFromRememberMeByKey("qiroUserName"), "");
    EXPECT_EQ(RememberMe::getObjectFromRememberMeByKey("searches"), (QVariantList{"a", "b"}));
    EXPECT_TRUE(RememberMe::getBoolFromRememberMeByKey("qiroIsAutologin"));
    EXPECT_FALSE(RememberMe::getBoolFromRememberMeByKey("other"));

    QByteArray plain;
    for (const QByteArray &line : readFile(settingsPath() + "/preferences")->split('\n'))
        plain += QByteArray::fromBase64(line);
    EXPECT_TRUE(plain.contains("qiroPhone"));
    EXPECT_FALSE(plain.contains("13800138000"));

    Keychain::shared().remove("qiroTextKey");
    EXPECT_FALSE(RememberMe::getObjectFromRememberMeByKey("qiroPhone").isValid());
    RememberMe::setObjectToRememberMeWithValue("new", "qiroPhone");
    EXPECT_EQ(RememberMe::getObjectFromRememberMeByKey("qiroPhone"), "new");
}

TEST_F(StoresTest, AnEmptySecretIsNotAMissingOne)
{
    RememberMe::setKeyChainWithValue("", "qiroUserid");
    EXPECT_FALSE(RememberMe::keyChainByKey("qiroUserid").isNull());
    RememberMe::deleteKeyChainByKey("qiroUserid");
    EXPECT_TRUE(RememberMe::keyChainByKey("qiroUserid").isNull());
}

TEST_F(StoresTest, FilesStayInTheirFolderWhateverTheirName)
{
    for (const char *name : {"qiroUserPhoto110101", "../escape", "a/b", "头像"}) {
        EXPECT_TRUE(RememberMe::savaData(name, name));
        EXPECT_EQ(RememberMe::readData(name), name);
    }
    EXPECT_EQ(QDir(documentsPath()).entryList(QDir::Files | QDir::Hidden).size(), 4);
    RememberMe::removeDataForKey("a/b");
    RememberMe::removeDataForKey("a/b");
    EXPECT_FALSE(RememberMe::readData("a/b"));
}

TEST_F(StoresTest, TheAccountHistoryKeepsEachUserOnceInOrder)
{
    for (const char *user : {"b", "a", "", "b", "c"})
        RememberMe::addToAccountHistory(user);
    EXPECT_EQ(RememberMe::getAccountHistoryList(), QStringList({"b", "a", "c"}));
    for (const char *user : {"", "a", "nobody"})
        RememberMe::removeFromAccountHistory(user);
    EXPECT_EQ(RememberMe::getAccountHistoryList(), QStringList({"b", "c"}));
    for (const char *user : {"b", "c"})
        RememberMe::removeFromAccountHistory(user);
    EXPECT_TRUE(RememberMe::getAccountHistoryList().isEmpty());
}

static QStringList plates(const QList<Vehicle> &vehicles)
{
    QStringList texts;
    for (const Vehicle &vehicle : vehicles)
        texts += vehicle.hphm;
    return texts;
}

TEST_F(StoresTest, ACachedAnswerIsReplacedWithAllItsParts)
{
    EXPECT_FALSE(BaseBuffer::getBufferData<Summary>());
    BaseBuffer::save(Summary{{{"京C"}, {"京A"}, {"京B"}}, Vehicle{"licence"}});
    EXPECT_EQ(plates(BaseBuffer::getBufferData<Summary>()->vehs), QStringList({"京C", "京A", "京B"}));
    BaseBuffer::save(Summary{{{"京D"}}, {}});
    EXPECT_EQ(plates(BaseBuffer::getBufferData<Summary>()->vehs), QStringList("京D"));
    EXPECT_FALSE(BaseBuffer::getBufferData<Summary>()->drvs);

    EXPECT_FALSE(BaseBuffer::getBufferDatas<Vehicle>());
    BaseBuffer::save(QList<Vehicle>{{"2"}, {"1"}});
    BaseBuffer::save(QList<Vehicle>{{"3"}}, "苏E");
    EXPECT_EQ(plates(*BaseBuffer::getBufferDatas<Vehicle>()), QStringList({"2", "1"}));
    BaseBuffer::save(QList<Vehicle>{});
    EXPECT_TRUE(BaseBuffer::getBufferDatas<Vehicle>()->isEmpty()) << "what was deleted does not come back";
    EXPECT_EQ(plates(*BaseBuffer::getBufferDatas<Vehicle>("苏E")), QStringList("3"));
}

TEST_F(StoresTest, EachUserHasACacheAndFlagsOfHisOwn)
{
    BaseBuffer &buffer = BaseBuffer::sharedInstance();
    buffer.resetDBHelperName("first");
    EXPECT_EQ(CacheServer::GetCache(), "0.0M");
    BaseBuffer::save(Vehicle{"京A"});
    EXPECT_FALSE(BaseBuffer::isExpired<Vehicle>());
    EXPECT_EQ(CacheServer::GetCache(), "0.01 M");

    buffer.resetDBHelperName("second");
    EXPECT_TRUE(BaseBuffer::isExpired<Vehicle>());
    EXPECT_FALSE(BaseBuffer::getBufferData<Vehicle>());
    EXPECT_TRUE(CacheServer::ClearCache());

    buffer.resetDBHelperName("first");
    EXPECT_EQ(BaseBuffer::getBufferData<Vehicle>()->hphm, "京A");
    BaseBuffer::setExpired<Vehicle>(true);
    EXPECT_TRUE(BaseBuffer::isExpired<Vehicle>());
    EXPECT_TRUE(BaseBuffer::getBufferData<Vehicle>());
    HTTPClientManager::shared().setNetOnLine(false);
    EXPECT_FALSE(BaseBuffer::isExpired<Vehicle>());
    HTTPClientManager::shared().setNetOnLine(true);

    EXPECT_TRUE(CacheServer::ClearCache());
    EXPECT_EQ(CacheServer::GetCache(), "0.0M");
    EXPECT_FALSE(BaseBuffer::getBufferData<Vehicle>());
}

TEST_F(StoresTest, ADamagedOrFullCacheGivesNothingFalse)
{
    BaseBuffer &buffer = BaseBuffer::sharedInstance();
    buffer.resetDBHelperName("user");
    BaseBuffer::save(Vehicle{"京A"});
    limitFiles(50'000);
    EXPECT_FALSE(BaseBuffer::save(Vehicle{QString(100'000, 'x')}));
    EXPECT_TRUE(BaseBuffer::isExpired<Vehicle>());
    EXPECT_EQ(BaseBuffer::getBufferData<Vehicle>()->hphm, "京A");
    limitFiles(RLIM_INFINITY);

    buffer.resetDBHelperName("");
    const QString file =
        cachesPath() + '/' + QDir(cachesPath()).entryList({"*.sqlite"}, QDir::Files, QDir::Time).last();
    overwrite(file, 0, 5000);
    buffer.resetDBHelperName("user");
    EXPECT_FALSE(BaseBuffer::getBufferData<Vehicle>());
    EXPECT_TRUE(BaseBuffer::save(Vehicle{"京B"}));
    EXPECT_EQ(BaseBuffer::getBufferData<Vehicle>()->hphm, "京B");
}

struct BasicInfo : BufferService<"/userinfo/basic", BaseUserLoginResultDataUserInfo>
{
};

struct BufferedRequests : PlatformTest
{
};

TEST_F(BufferedRequests, AreThereForTheNextTimeOfTheSameUser)
{
    signIn();
    ASSERT_TRUE(ask<BasicInfo>(Ticket{}).ok());
    ASSERT_TRUE(BaseBuffer::getBufferData<BaseUserLoginResultDataUserInfo>());
    EXPECT_EQ(BaseBuffer::getBufferData<BaseUserLoginResultDataUserInfo>()->xm, "李小雨");
    platform->answerWith("/userinfo/basic", QJsonValue(QJsonValue::Null));
    ask<BasicInfo>(Ticket{});
    EXPECT_TRUE(BaseBuffer::getBufferData<BaseUserLoginResultDataUserInfo>());
    SecurityAuth::shared().resetUserState();
    EXPECT_FALSE(BaseBuffer::getBufferData<BaseUserLoginResultDataUserInfo>()) << "a guest comes after him";
}

static QStringList titles(MessageDBManager &manager)
{
    QStringList texts;
    for (const PushMessageEntity &message : manager.readMessage())
        texts += message.title;
    return texts;
}

static PushMessageEntity push(const QJsonObject &payload)
{
    return *PushMessageEntity::initMessageByPushNotification(payload);
}

TEST_F(StoresTest, MessagesReachOnlyTheirRecipients)
{
    MessageDBManager manager;
    manager.setUsernameCK("me");
    const QJsonObject payloads[] = {
        {{"title", "all"}, {"messageTime", "2024-01-05 10:00"}},
        {{"title", "mine"},
         {"messageTime", "2024-01-04 10:00"},
         {"msgTarget", "SINGLE"},
         {"ck", "me"},
         {"messageId", "7"}},
        {{"title", "yours"},
         {"messageTime", "2024-01-03 10:00"},
         {"msgTarget", "SINGLE"},
         {"ck", "you"},
         {"messageId", "7"}},
        {{"title", "nobody's"}, {"messageTime", "2024-01-03 10:00"}, {"msgTarget", "SINGLE"}},
        {{"title", "group"}, {"messageTime", "2024-01-06 10:00"}, {"msgTarget", "GROUP"}},
        {{"title", "your group"}, {"messageTime", "2024-01-02 10:00"}, {"msgTarget", "GROUP"}, {"ck", "you"}},
    };
    for (const QJsonObject &payload : payloads)
        EXPECT_TRUE(manager.insertSingleMessageDataByEty(push(payload)));
    EXPECT_EQ(titles(manager), QStringList({"group", "all", "mine"}));
    manager.setUsernameCK("");
    EXPECT_EQ(titles(manager), QStringList({"all"}));
    manager.setUsernameCK("me");
    EXPECT_TRUE(manager.deleteAllMessage());
    EXPECT_TRUE(titles(manager).isEmpty());
    manager.setUsernameCK("you");
    EXPECT_EQ(titles(manager), QStringList({"yours", "your group"}));
    QFile file(cachesPath() + "/MESSAGE_DB.sqlite");
    ASSERT_TRUE(file.open(QFile::ReadOnly));
    EXPECT_FALSE(file.readAll().contains("yours")) << "only the app can read them";

    EXPECT_TRUE(manager.insertSingleMessageDataByEty(push(payloads[0])));
    Keychain::shared().remove("qiroTextKey");
    manager.setUsernameCK("you");
    EXPECT_EQ(titles(manager), QStringList("all")) << "nobody can read the others any more";
}

TEST_F(StoresTest, AMessageIsReplacedAsAWholeOrNotAtAll)
{
    MessageDBManager manager;
    const QString hostile = "'); DROP TABLE PUSH_TABLE; --";
    manager.insertSingleMessageDataByEty(push({{"messageId", 7}, {"title", "first"}, {"messageTime", "null"}}));
    manager.insertSingleMessageDataByEty(push({{"messageId", "7"}, {"title", hostile}, {"description", "text"}}));
    ASSERT_EQ(titles(manager), QStringList(hostile));

    const PushMessageEntity stored = manager.readMessage()[0];
    EXPECT_TRUE(QDateTime::fromString(stored.createtime, "yyyy-MM-dd HH:mm").isValid());
    EXPECT_EQ(stored.content, "text");
    EXPECT_FALSE(stored.isReaded);
    EXPECT_FALSE(manager.readMessage(stored.msgid, "article"));
    EXPECT_FALSE(manager.readMessage()[0].isReaded);
    EXPECT_TRUE(manager.readMessage(stored.msgid, "myMessage"));
    EXPECT_TRUE(manager.readMessage()[0].isReaded);

    limitFiles(50'000);
    EXPECT_FALSE(manager.insertSingleMessageDataByEty(
        push({{"messageId", "7"}, {"title", "third"}, {"description", QString(100'000, 'x')}})));
    limitFiles(RLIM_INFINITY);
    EXPECT_EQ(titles(manager), QStringList(hostile));
    EXPECT_TRUE(manager.deleteSingleMessageDataByID(stored.msgid));
    EXPECT_TRUE(titles(manager).isEmpty());

    // Without a number there is nothing to replace.
    for (int i = 0; i < 2; ++i)
        manager.insertSingleMessageDataByEty(push({{"title", "unnumbered"}, {"messageId", ""}}));
    EXPECT_EQ(titles(manager).size(), 2);
}

TEST_F(StoresTest, ADamagedMessageDatabaseLosesOnlyWhatCannotBeRead)
{
    const QString file = cachesPath() + "/MESSAGE_DB.sqlite";
    {
        MessageDBManager manager;
        for (int i = 0; i < 40; ++i)
            manager.insertSingleMessageDataByEty(
                push({{"title", QString::number(i)}, {"description", QString(3000, 'x')}}));
        manager.insertRecommendMessages({{.title = "second"}, {.title = "first", .isReaded = true}});
    }
    overwrite(file, QFileInfo(file).size() / 2, 4096);
    {
        MessageDBManager manager;
        EXPECT_GE(titles(manager).size(), 37);
        EXPECT_LT(titles(manager).size(), 40);
        EXPECT_EQ(manager.readRecommendMessages().size(), 2);
        EXPECT_EQ(manager.readRecommendMessages()[0].title, "second");
        EXPECT_TRUE(manager.insertSingleMessageDataByEty(push({{"title", "new"}})));
        EXPECT_TRUE(titles(manager).contains("new"));
    }
    overwrite(file, 0, 4096);
    MessageDBManager manager;
    EXPECT_TRUE(titles(manager).isEmpty());
    EXPECT_TRUE(manager.insertSingleMessageDataByEty(push({{"title", "new"}})));
}
