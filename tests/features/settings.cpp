#include "core/CacheServer.h"
#include "core/MessageDBManager.h"
#include "features/account/account.h"
#include "features/account/ShareApps.h"
#include "features/exam_booking/exam_booking.h"
#include "features/regions/HistoryView.h"
#include "platform/Codes.h"
#include "platform/Documents.h"
#include "platform/NotificationCenter.h"
#include "platform/OpenUrl.h"
#include "sandbox/Learners.h"
#include "tests/support/ScreenTest.h"

namespace {

struct Settings : ScreenTest
{
    ~Settings() override { shareClients = {}; }

    void openSettings()
    {
        stack().popToRoot(false);
        open(makeUserViewController());
        tapBarButton();
        ASSERT_TRUE(person.waitFor("清理缓存"));
        person.wait(0.4);
    }

    void openFeedback()
    {
        openSettings();
        ASSERT_TRUE(person.tap("意见反馈"));
        ASSERT_TRUE(person.waitUntil([this] { return top().title() != "设置"; }));
        person.settle();
    }

    void chooseType(const QString &type) const
    {
        ASSERT_TRUE(person.tap("反馈类型"));
        ASSERT_TRUE(person.waitFor(type));
        person.wait(0.4);
        person.tap(type);
        person.wait(0.4);
    }
};

TEST_F(Settings, ClearTheCacheAndNothingElse)
{
    enter();
    MessageDBManager &messages = MessageDBManager::sharedInstance();
    PushMessageEntity message;
    message.msgServerID = "1";
    message.title = "检验提醒";
    message.ck = SecurityAuth::shared().usernameCK();
    ASSERT_TRUE(messages.insertSingleMessageDataByEty(message));
    BaseBuffer::save(vehsData{.hphm = QString(100'000, 'A')});
    openSettings();
    const QString size = CacheServer::GetCache();
    EXPECT_TRUE(person.sees(size));
    EXPECT_GT(size.section(' ', 0, 0).toDouble(), 0.09);
    person.look("settings");

    person.tap("清理缓存");
    EXPECT_TRUE(person.sees("清理中..."));
    EXPECT_TRUE(person.waitFor("清理完成"));
    EXPECT_TRUE(person.sees("0.0M"));
    EXPECT_FALSE(BaseBuffer::getBufferData<vehsData>());
    EXPECT_EQ(messages.readMessage().size(), 1);
    EXPECT_EQ(RememberMe::getObjectFromRememberMeByKey("qiroPhone"), "13800138000");
    EXPECT_EQ(RememberMe::keyChainByKey("qiroUserid"), user);
}

TEST_F(Settings, AndStoresTellNobodyWhoTheUserIs)
{
    const QString searched = "第二人民医院", picture = "learner/photo",
                  digest = QCryptographicHash::hash(user.toUtf8(), QCryptographicHash::Md5).toHex();
    enter();
    HistoryView::remember(searched);
    MessageDBManager::sharedInstance().insertSingleMessageDataByEty(
        {.title = "检验提醒", .ck = SecurityAuth::shared().usernameCK(), .messageTarget = "SINGLE"});
    go(openLearnerPermit);
    ASSERT_TRUE(person.waitFor("证明编号"));
    ASSERT_TRUE(person.waitUntil([&] { return platform->count(picture) == 1; }));
    person.wait(0.3);

    QByteArray all;
    for (QDirIterator files(QFileInfo(cachesPath()).path(), QDir::Files, QDirIterator::Subdirectories);
         files.hasNext();) {
        const QString file = files.next();
        all += file.toUtf8() + '\n' + readFile(file).value_or("") + '\n';
    }
    for (const QByteArray &line : all.split('\n')) // as settings are written
        all += QByteArray::fromBase64(line);
    ASSERT_TRUE(all.contains("com.qiro.acccount_history"));
    for (const QString &secret : {user, digest, digest.toUpper(), searched, picture}) {
        const QByteArray asStreamed = QStringEncoder(QStringEncoder::Utf16BE)(secret);
        EXPECT_FALSE(all.contains(secret.toUtf8()) || all.contains(asStreamed)) << secret.toStdString();
    }
}

TEST_F(Settings, OfGuests)
{
    openSettings();
    EXPECT_FALSE(person.sees("意见反馈"));
    EXPECT_FALSE(person.sees("退出账号"));
    person.tap("关于");
    EXPECT_TRUE(person.waitFor("   B1"));
    person.wait(0.4);
    const QString page = readCode(person.look("about"), CodeKind::Square);
    EXPECT_EQ(page,
              QUrl(platform->nationalUrl()).resolved(QUrl("/app/m/static/page/download/download.html")).toString());
}

TEST_F(Settings, TakeFeedbackWithAndWithoutAPhoto)
{
    enter();
    openFeedback();
    EXPECT_TRUE(person.sees("欢迎您预约"));
    EXPECT_FALSE(person.sees("<b>"));
    person.look("feedback_list");
    person.tap("继续反馈");
    ASSERT_TRUE(person.waitFor("尊敬的用户"));
    EXPECT_TRUE(person.waitFor("业务办理问题")) << "the type of the earlier one";
    top().back();
    person.settle();

    tapBarButton();
    ASSERT_TRUE(person.waitFor("尊敬的用户"));
    person.settle();
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("请选择反馈类型"));
    chooseType("功能建议");
    person.fill("请输入反馈内容", "   ");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("请填写反馈内容"));
    person.fill("   ", "请增加深色模式");
    platform->cutOff("/cms/saveFeedBack");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("网络请求失败"));
    person.look("feedback_form");
    person.tap("确定");
    platform->allow("/cms/saveFeedBack");
    person.tap("确定");
    ASSERT_TRUE(person.waitFor("感谢您的热心反馈"));
    EXPECT_TRUE(platform->last("/cms/saveFeedBack").files.isEmpty());
    person.settle();
    person.drag({2, 300}, {300, 300});
    EXPECT_TRUE(person.waitFor("清理缓存")) << "not the form, nor the earlier list";
    person.settle();
    EXPECT_TRUE(person.sees("清理缓存"));

    openFeedback();
    EXPECT_TRUE(person.waitFor("已转交相关部门"));
    tapBarButton();
    ASSERT_TRUE(person.waitFor("尊敬的用户"));
    person.settle();
    chooseType("界面与操作");
    person.fill("请输入反馈内容", "按钮太小");
    const QPointF besideHint(Person::usualPhone().width() / 2.0 - 40, 45);
    choosePhoto(Person::middleOf(*person.find("友情提示")) - besideHint, QImage(1500, 1500, QImage::Format_RGB32));
    person.wait(0.5);
    person.look("feedback_form_photo");
    person.tap("确定");
    ASSERT_TRUE(person.waitFor("感谢您的热心反馈"));
    const auto files = platform->last("/cms/saveFeedBack").files;
    ASSERT_EQ(files.size(), 1);
    EXPECT_EQ(files.first().name, "image");
    EXPECT_EQ(QImage::fromData(files.first().bytes).width(), 720);
    person.settle();
    person.look("feedback_list_photo");

    tapBarButton();
    ASSERT_TRUE(person.waitFor("尊敬的用户"));
    person.settle();
    chooseType("其他");
    person.fill("请输入反馈内容", "希望字体更大");
    platform->cutOff("/cms/saveFeedBack");
    person.tap("确定");
    EXPECT_TRUE(person.waitFor("可能已经办理成功，请先到“意见反馈”核实"));
    person.tap("确定");
    top().back();
    person.wait(0.4);
    person.settle();
    EXPECT_TRUE(person.sees("希望字体更大")) << "only the answer was lost";
}

TEST_F(Settings, AskForAFirstFeedbackAtOnce)
{
    enterAs(otherUser);
    platform->refuse("/cms/showFeedBack");
    openFeedback();
    EXPECT_TRUE(person.sees("尊敬的用户"));
    EXPECT_TRUE(person.waitFor("系统繁忙"));
    platform->allow("/cms/showFeedBack");
    person.tap("反馈类型");
    person.settle();
    chooseType("其他");
    EXPECT_TRUE(person.sees("其他"));
}

TEST_F(Settings, ShareTheAppByATextMessage)
{
    QString opened;
    openSettings();
    person.tap("分享给好友");
    ASSERT_TRUE(person.waitFor("信息"));
    EXPECT_FALSE(person.sees("微信好友"));
    person.wait(0.4);
    person.look("share_text");
    const QByteArray path = qgetenv("PATH");
    qputenv("PATH", "");
    person.tap("信息");
    qputenv("PATH", path);
    EXPECT_TRUE(person.waitFor("设备不支持发短信"));

    redirectUrls([&](const QString &address) { opened = address; });
    person.wait(0.4);
    person.tap("分享给好友");
    ASSERT_TRUE(person.waitFor("信息"));
    person.wait(0.4);
    person.tap("信息");
    EXPECT_TRUE(opened.startsWith("sms:"));
    EXPECT_TRUE(QUrl::fromPercentEncoding(opened.toUtf8())
                    .contains("130余项交管在线服务！ " + platform->nationalUrl().section('/', 0, 2)));
}

TEST_F(Settings, ShareTheAppThroughOthers)
{
    QList<ShareMessage> sent;
    int result = 0;
    bool hasWeChat = true;
    shareClients = {.isInstalled = [&](ShareApp app) { return app != ShareApp::WeChat || hasWeChat; },
                    .send = [&](const ShareMessage &message) { return sent.append(message), result; }};
    openSettings();
    const auto share = [&](const char *target) {
        person.tap("分享给好友");
        ASSERT_TRUE(person.waitFor(target));
        person.wait(0.4);
        person.look("share");
        person.tap(target);
        person.wait(0.4);
    };
    for (const auto target : {"新浪微博", "QQ空间", "朋友圈", "微信好友"})
        share(target);
    ASSERT_EQ(sent.size(), 4);
    EXPECT_TRUE(sent[0].text.contains("download.html"));
    EXPECT_TRUE(sent[1].link.contains("download.html"));
    EXPECT_TRUE(sent[2].title.contains("130余项"));
    EXPECT_TRUE(sent[3].text.contains("130余项"));

    result = 10000;
    share("QQ好友");
    EXPECT_TRUE(person.waitFor("空间分享不支持纯文本分享"));
    person.tap("取消");
    person.wait(0.4);

    person.tap("分享给好友");
    ASSERT_TRUE(person.waitFor("朋友圈"));
    person.wait(0.4);
    hasWeChat = false;
    person.tap("朋友圈");
    EXPECT_TRUE(person.waitFor("请安装微信最新客户端"));
    NotificationCenter::shared().post("kHideShareViewNotification");
    EXPECT_TRUE(person.waitUntilGone("朋友圈"));
}

TEST_F(Settings, SignTheUserOut)
{
    enter();
    openSettings();
    person.tap("退出账号");
    ASSERT_TRUE(person.waitFor("请确认是否要退出"));
    person.wait(0.4);
    person.look("sign_out");
    person.tap("取消");
    person.wait(0.4);
    EXPECT_TRUE(SecurityAuth::shared().loginFlag);
    platform->cutOff("/ssoProxy/logout");
    const QString session = SecurityAuth::shared().sessionId();
    person.tap("退出账号");
    ASSERT_TRUE(person.waitFor("请确认是否要退出"));
    person.wait(0.4);
    person.tap("确定");
    EXPECT_TRUE(person.waitUntil([&] { return platform->count("/ssoProxy/logout") > 0; }));
    EXPECT_EQ(platform->last("/ssoProxy/logout").ticket["mobileSessionId"], session);
    EXPECT_EQ(frame.asked, QStringList("sign-out"));
    EXPECT_TRUE(RememberMe::keyChainByKey("qiroUserid").isEmpty());
}

struct Scanner : Settings
{
    QTemporaryDir folder;

    Scanner() { qputenv("QIRO_CAMERA", folder.filePath("seen.png").toUtf8()); }

    void hold(const QImage &paper) const { paper.save(folder.filePath("seen.png")); }
};

TEST_F(Scanner, ShowsWhatACodeStandsFor)
{
    enter();
    hold(sandbox::permitOnPaper());
    go(openScanner);
    person.wait(0.1);
    ASSERT_TRUE(person.waitFor("证明编号："));
    person.settle();
    person.look("permit_scanned");
    top().back();
    EXPECT_EQ(top().title(), "首页");
    person.wait(0.4);

    hold(sandbox::signOnPaper());
    go(openScanner);
    ASSERT_TRUE(person.waitFor("标识编号"));
    person.settle();
    person.look("sign_scanned");
    person.drag({2, 300}, {300, 300});
    EXPECT_TRUE(person.waitUntil([this] { return top().title() == "首页"; }));
}

TEST_F(Scanner, GoesOnAfterACodeWithoutARecord)
{
    const QString path = "/sweepEwm/result";
    enter();
    hold(sandbox::permitOnPaper());
    platform->answerWith(path, QJsonObject{{"bz", "2"}, {"result", QJsonObject{{"xh", "1"}}}});
    go(openScanner);
    EXPECT_TRUE(person.waitFor("没有找到"));
    person.wait(0.6);
    person.look("scanner");
    EXPECT_EQ(platform->count(path), 1) << "the same code still lies there";
    platform->allow(path);
    hold(sandbox::signOnPaper());
    EXPECT_TRUE(person.waitFor("标识编号"));

    stack().popToRoot(false);
    platform->refuse(path, "B100001", "无效的二维码");
    go(openScanner);
    EXPECT_TRUE(person.waitFor("无效的二维码"));
    EXPECT_EQ(top().title(), "首页");
}

TEST_F(Settings, ShowTheLearnersPermitOfTheUser)
{
    const auto openPermit = [this] {
        stack().popToRoot(false);
        open(makeUserViewController());
        person.tap("我的学习驾驶证明");
    };
    enterAs(otherUser);
    openPermit();
    EXPECT_TRUE(person.waitFor("没有查询到学习驾驶证明"));
    enter();
    openPermit();
    ASSERT_TRUE(person.waitFor("证明编号："));
    person.settle();
    EXPECT_FALSE(readCode(person.look("permit"), CodeKind::Square).isEmpty());

    platform->answerWith("/learningdrvcert/learnDrvCert", QJsonObject{{"cwxx", "照片正在审核"}});
    openPermit();
    ASSERT_TRUE(person.waitFor("照片正在审核"));
    person.tap("确定");
}

} // namespace
