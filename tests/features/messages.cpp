#include "core/MessageDBManager.h"
#include "features/home/home.h"
#include "features/home/HomeModuleView.h"
#include "platform/IconBadge.h"
#include "platform/Image.h"
#include "platform/NotificationCenter.h"
#include "platform/PushChannel.h"
#include "platform/Screen.h"
#include "tests/support/HomepageTest.h"

namespace {

struct Messages : HomepageTest
{
    Messages() { receiveMessages(); }

    /// The later a message, the higher its number.
    static void push(int number, const QString &title, const QJsonObject &more = {})
    {
        QJsonObject payload{
            {"messageType", "0"},    {"messageId", QString::number(number)},
            {"title", title},        {"description", title + "的正文，请您在有效期内尽快办理，以免影响使用。"},
            {"serviceType", "1001"}, {"messageTime", "2024-03-05 09:" + QString::number(10 + number)}};
        for (auto field = more.begin(); field != more.end(); ++field)
            payload[field.key()] = field.value();
        EXPECT_TRUE(PushChannel::shared().receive(QJsonDocument(payload).toJson()));
    }
};

TEST_F(Messages, ArriveAreReadAndGo)
{
    start();
    push(1, "检验提醒");
    push(2, "驾驶证换证提醒", {{"serviceType", "2009"}});
    push(3, "<b>停车</b>通知", {{"description", QJsonValue()}});
    push(4, "别人的消息", {{"msgTarget", "SINGLE"}, {"ck", "SOMEBODY"}});
    push(5, "不是消息", {{"messageType", "1"}});
    EXPECT_EQ(iconBadge(), 3);
    person.look("messages_home");

    person.tap("我的消息");
    ASSERT_TRUE(person.waitFor("驾驶证换证提醒"));
    EXPECT_FALSE(person.sees("别人的消息"));
    EXPECT_FALSE(person.sees("不是消息"));
    person.tap("驾驶证换证提醒");
    EXPECT_TRUE(person.waitFor("驾驶证换证提醒的正文"));
    person.tap("<b>停车</b>通知");
    EXPECT_EQ(iconBadge(), 1);
    person.wait(0.4);
    person.look("messages");

    push(6, "刚刚到达");
    EXPECT_TRUE(person.waitFor("刚刚到达"));
    EXPECT_TRUE(person.sees("驾驶证换证提醒的正文")) << "what was open stays open";
    push(1, "检验提醒已更新");
    EXPECT_TRUE(person.waitFor("检验提醒已更新"));
    EXPECT_EQ(iconBadge(), 2);

    person.uncoverButtonOf("刚刚到达");
    person.look("messages_delete");
    person.tap("删除");
    EXPECT_TRUE(person.waitUntilGone("刚刚到达"));
    EXPECT_EQ(iconBadge(), 1);

    tapBarButton();
    ASSERT_TRUE(person.waitFor("确定清空我的消息？"));
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("您好，暂无我的消息记录。"));
    EXPECT_EQ(iconBadge(), 0);
    person.wait(0.4);
    person.look("messages_none");

    MessageDBManager::setUsernameCK("SOMEBODY");
    EXPECT_EQ(MessageDBManager::sharedInstance().readMessage().size(), 1) << "not the user's to clear";
}

TEST_F(Messages, LeadToTheirBusiness)
{
    WebView::standIn([](const QUrl &) { return std::nullopt; });
    start();
    struct Kind
    {
        const char *type, *button, *opened; // nothing: another tab
    };
    for (int number = 0; const Kind &kind : {Kind{"1035", "检验预约", "请选择需要办理的机动车"},
                                             {"1010", "违法处理", "请选择我的机动车"},
                                             {"2009", "期满换证", "期满换证业务须知"},
                                             {"1004", "业务指南", nullptr}}) {
        push(++number, "关于您的机动车和驾驶证的提醒，请您仔细阅读全文", {{"serviceType", kind.type}});
        person.tap("我的消息");
        ASSERT_TRUE(person.waitFor("2024-03-05"));
        person.tap("2024-03-05 09:" + QString::number(10 + number));
        ASSERT_TRUE(person.waitFor(kind.button));
        person.wait(0.4);
        person.look(QString("message_") + kind.type);
        person.tap(kind.button);
        if (kind.opened)
            EXPECT_TRUE(person.waitFor(kind.opened)) << kind.type;
        else
            EXPECT_EQ(frame.asked, QStringList("tab 1"));
        stack().popToRoot(false);
    }
}

struct LicencePage : HomepageTest
{
    drvsData &licence = world.licences[user].record;

    void remind(const char *state)
    {
        licence.serviceMessages.clear();
        for (const auto business : {"2009", "2026", "2006", "2002"})
            licence.serviceMessages.append(serviceMessagesData{.ywlx = business, .ywzt = state});
    }
};

TEST_F(LicencePage, ShowsAnyNumberOfPoints)
{
    start();
    platform->answerWith("/uservio/drvvioquery", QJsonValue(QJsonArray()));
    person.tap("我的驾驶证");
    ASSERT_TRUE(person.waitFor("累计记分"));
    for (const auto points : {"0", "3", "9", "12", "15"}) {
        licence.ljjf = points;
        licence.yqsl = points;
        reload();
        EXPECT_TRUE(person.waitFor(points + QString("分"))) << points;
        person.look(QString("licence_") + points);
    }
    licence.ljjf = QString();
    reload();
    EXPECT_TRUE(person.waitFor("--"));
    person.look("licence_without_points");

    world.accounts[user].hasLicence = false; // given up elsewhere
    reload();
    EXPECT_TRUE(person.waitFor("驾驶证号：--"));
    EXPECT_FALSE(person.sees("正常"));
    person.look("licence_gone");
}

TEST_F(LicencePage, LeadsFromAReminderToItsBusiness)
{
    WebView::standIn([](const QUrl &) { return std::nullopt; });
    platform->answerWith("/uservio/drvvioquery", QJsonValue(QJsonArray()));
    remind("0");
    start();
    person.tap("我的驾驶证");
    ASSERT_TRUE(person.waitFor("超龄换证"));
    person.tap("超龄换证");
    EXPECT_FALSE(person.sees("取消")) << "nothing is due";

    struct Advice
    {
        const char *state, *row, *text, *button, *opened;
    };
    const QByteArray until = QString("请您于%1之前90日内").arg(licence.yxqz).toUtf8();
    for (const Advice &advice : {Advice{"1", "期满换证", until.constData(), "期满换证", "期满换证业务须知"},
                                 {"1", "超龄换证", "60或70周岁", "超龄换证", "超龄换证业务须知"},
                                 {"1", "驾驶证审验", "延期审验】业务", "延期审验", "延期审验业务须知"},
                                 {"1", "身体条件证明", "【延期提交】", "延期提交", "延期提交身体证明业务须知"},
                                 {"2", "期满换证", "逾期1年未换证将被注销", "期满换证", "期满换证业务须知"},
                                 {"2", "驾驶证审验", "已逾期未审验", "确定", nullptr},
                                 {"2", "身体条件证明", "已逾期未提交", "确定", nullptr}}) {
        SCOPED_TRACE(std::string(advice.state) + advice.row);
        remind(advice.state);
        reload();
        person.tap(advice.row);
        ASSERT_TRUE(person.waitFor(advice.text));
        person.look(QString("licence_reminder_%1_%2").arg(advice.state, advice.row));
        person.tap(advice.button);
        ASSERT_TRUE(person.waitUntilGone(advice.text));
        if (!advice.opened)
            continue;
        EXPECT_TRUE(person.waitFor(advice.opened));
        stack().pop(false);
    }
}

TEST_F(LicencePage, WarnsOfUnpaidFinesAndExplainsThePoints)
{
    start();
    person.tap("我的驾驶证");
    ASSERT_TRUE(person.waitFor("你有4条新罚单"));
    person.look("licence_unpaid");
    person.tap("查看");
    EXPECT_TRUE(person.waitFor("未缴款"));
    person.look("licence_points");
    EXPECT_TRUE(person.scrollTo("已缴款"));
    stack().pop(false);
    person.tap("累计记分");
    EXPECT_TRUE(person.waitFor("未缴款"));
}

TEST_F(LicencePage, KeepsALateWarningOffOtherPages)
{
    start();
    platform->delay("/uservio/drvvioquery", std::chrono::milliseconds(500));
    person.tap("我的驾驶证");
    ASSERT_TRUE(person.waitFor("累计记分"));
    open(make<BaseViewController>());
    person.wait(0.8);
    EXPECT_FALSE(person.sees("新罚单"));
}

TEST(HomeModuleCards, SayWhatIsToBeDone)
{
    const Person person;
    const auto window = make<Window>();
    const auto screen = make<ViewController>();
    window->setRootViewController(screen);
    window->makeKeyAndVisible();
    const HomeModel home{.carCount = "4",
                         .carWaittingCount = "2",
                         .carOverdueCount = "0",
                         .driverScore = "3",
                         .driverWaittingCount = "1",
                         .driverOverdueCount = "",
                         .untreatedCount = "7",
                         .illegalScore = "19",
                         .unpaidCount = "0",
                         .msgCount = "3",
                         .msgArray = {{.title = "第一条"}, {.title = "第二条"}, {.title = "第三条"}}};
    constexpr const char *titles[] = {"我的机动车", "我的驾驶证", "我的违法", "我的消息"};
    std::vector<std::shared_ptr<HomeModuleView>> cards;
    for (int kind = 0; kind < 4; ++kind) {
        cards.push_back(
            screen->add<HomeModuleView>(QRectF(5 + kind % 2 * 155, 30 + kind / 2 * 150, 150, 140), HomeModule(kind)));
        cards.back()->setHeading(Image::named("registe_car_normal"), titles[kind], Qt::red);
    }
    person.look("cards_empty");
    for (const auto &card : cards)
        card->setHome(home);
    person.look("cards");
    for (const auto text : {"待办：1", "逾期：0", "未处理7条,记19分", "已处理未缴款0条", "第二条"})
        EXPECT_TRUE(person.sees(text)) << text;
    EXPECT_FALSE(person.sees("第三条"));

    bool opened = false;
    cards.back()->onTap([&] { opened = true; });
    person.tap("第二条");
    EXPECT_TRUE(opened);
    cards.back()->setHome({.hotMsgArray = home.msgArray});
    EXPECT_TRUE(person.sees("第三条"));
    EXPECT_FALSE(person.sees("第一条"));
    window->hide();
}

} // namespace
