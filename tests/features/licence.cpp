#include "features/licence/licence.h"

#include "platform/Image.h"
#include "tests/support/ScreenTest.h"

namespace {

constexpr const char *busy = "系统繁忙，请稍后再试";

/// A driver whose licence is due for every business.
struct LicenceTest : ScreenTest
{
    const QTemporaryDir album;
    drvsData &licence = world.licences[user].record;

    LicenceTest()
    {
        QImage photo = Image::named("news_banner").pixels().scaled(1500, 1000);
        photo.save(album.filePath("photo.png"));
        qputenv("QIRO_CAMERA", album.filePath("photo.png").toUtf8());
        qputenv("QIRO_PHOTOS", album.path().toUtf8());
        licence.zjcx = "A2D";
        licence.serviceMessages.clear();
        for (const auto business : {"2009", "2026", "2006", "2002"})
            licence.serviceMessages.append(serviceMessagesData{.ywlx = business, .ywzt = "1"});
        enter();
    }

    /// From the notice to where the form begins.
    void begin(BusinessStyle style)
    {
        readQuickly();
        go(enterLicenceBusiness, style);
        agreeToNotice();
        person.pick({"上述内容本人已认真阅读", "下一步"});
        EXPECT_TRUE(person.sees("320106********4023"));
        EXPECT_TRUE(person.sees(licence.yxqz));
        person.pick({"下一步"});
    }
    void press(const QString &button) const
    {
        person.scrollTo(button);
        person.pick({button});
    }
    void takePhotoFor(const QString &title) const
    {
        tapPhotoOf(title);
        person.pick({"拍照"});
        const QImage screen = person.look();
        person.tap(QPointF(screen.width() / 2.0, screen.height() - 48.0));
        person.settle();
    }
    void tapPhotoOf(const QString &title) const
    {
        person.scrollTo(title);
        person.tap(Person::middleOf(*person.find(title)) + QPointF(0, 80));
    }
    void submit(const QString &code = "123456") const
    {
        person.scrollTo("请输入手机验证码");
        person.fill("请输入手机验证码", code);
        press("确定");
    }
    void expectSubmitted(const QString &business)
    {
        ASSERT_TRUE(person.waitFor("申请已提交成功"));
        EXPECT_EQ(top().title(), business);
        const sandbox::Application &filed = world.applications.last();
        EXPECT_EQ(filed.name, business);
        EXPECT_TRUE(person.sees(filed.number));
        person.pick({"查看业务办理进度"});
        EXPECT_TRUE(person.sees("审核") || person.sees("受理"));
        person.look("licence_progress_" + business);
        top().back();
        top().back();
        EXPECT_EQ(stack().viewControllers().size(), 1) << "the form and its button are gone";
    }
};

TEST_F(LicenceTest, IsRenewedOrReplaced)
{
    const QString address = std::ranges::find(world.addresses[user], "1", &sandbox::PostalAddress::mrdz)->sxh;
    const QJsonObject posted{{"sgsx", "0"}, {"sxh", address}}, pickedUp{{"sgsx", "0"}, {"wddm", "32010001"}};
    QJsonObject downgraded = pickedUp;
    downgraded["xzjcx"] = "C2D";
    struct Renewal
    {
        BusinessStyle style;
        const char *name, *save;
        QJsonObject sent;
    };
    for (const Renewal &renewal : {Renewal{BusinessStyle::LicenceRenewal, "期满换证", "/hz/saveQmhz", posted},
                                   {BusinessStyle::LostLicence, "遗失补证", "/hz/saveYsbz", pickedUp},
                                   {BusinessStyle::DamagedLicence, "损毁换证", "/hz/saveShhz", posted},
                                   {BusinessStyle::OverAgeRenewal, "超龄换证", "/hz/saveClhz", downgraded}}) {
        SCOPED_TRACE(renewal.name);
        begin(renewal.style);
        if (renewal.style == BusinessStyle::OverAgeRenewal) {
            EXPECT_TRUE(person.reads("C1D"));
            person.pick({"降级后车型", "C2"});
            EXPECT_TRUE(person.reads("C2D"));
        }
        const bool isPosted = renewal.sent.contains("sxh");
        if (!isPosted)
            person.pick({"取件方式", "网点自取"});
        person.look(QString("licence_form_") + renewal.name);
        person.pick({"下一步"});
        EXPECT_TRUE(person.reads("10元"));
        EXPECT_EQ(person.reads("18元"), isPosted);
        person.look(QString("licence_confirm_") + renewal.name);
        submit();
        EXPECT_EQ(platform->last(renewal.save).data, renewal.sent);
        person.look(QString("licence_submitted_") + renewal.name);
        expectSubmitted(renewal.name);
    }
}

TEST_F(LicenceTest, GetsMoreTimeForAReason)
{
    struct Extension
    {
        BusinessStyle style;
        const char *name, *save, *reason, *ownWords;
        QJsonObject sent;
    };
    for (const Extension &extension : {Extension{BusinessStyle::RenewalExtension,
                                                 "延期换证",
                                                 "/yq/saveYqhz",
                                                 "服兵役",
                                                 nullptr,
                                                 {{"yqyy", "2"}, {"sgsx", "0"}, {"qtyy", "1"}}},
                                       {BusinessStyle::ReviewExtension,
                                        "延期审验",
                                        "/yq/saveYqsy",
                                        "其他",
                                        " 住院治疗 ",
                                        {{"yqyy", "3"}, {"sgsx", "0"}, {"qtyy", " 住院治疗 "}}},
                                       {BusinessStyle::HealthProofExtension,
                                        "延期提交身体证明",
                                        "/yq/saveYqstzm",
                                        "出国（境）",
                                        nullptr,
                                        {{"yqyy", "1"}, {"sgsx", "0"}, {"qtyy", "1"}}}}) {
        SCOPED_TRACE(extension.name);
        begin(extension.style);
        person.pick({"延期原因", "其他"});
        press("下一步");
        EXPECT_TRUE(person.waitFor("请输入延期原因"));
        person.scrollTo("延期原因");
        person.fill("请输入延期具体原因", extension.ownWords ? extension.ownWords : "不再适用");
        person.pick({"延期原因", extension.reason});
        press("下一步");
        EXPECT_TRUE(person.waitFor("请先上传延期事由证明照片"));
        takePhotoFor("延期事由证明照片");
        person.look(QString("licence_form_") + extension.name);
        press("下一步");
        EXPECT_TRUE(person.sees(QString(extension.ownWords ? extension.ownWords : extension.reason).trimmed()));
        person.look(QString("licence_confirm_") + extension.name);
        submit();
        EXPECT_EQ(platform->last(extension.save).data, extension.sent);
        expectSubmitted(extension.name);
    }
}

TEST_F(LicenceTest, SendsItsProofAnewWithEveryTry)
{
    begin(BusinessStyle::RenewalExtension);
    takePhotoFor("延期事由证明照片");
    press("下一步");
    platform->refuse("/yq/uploadImage");
    submit();
    EXPECT_TRUE(person.waitFor("上传照片失败，请重新提交"));
    EXPECT_EQ(platform->count("/yq/saveYqhz"), 0);
    platform->allow("/yq/uploadImage");
    person.fill("123456", "654321");
    person.pick({"确定"});
    EXPECT_TRUE(person.waitFor("验证码错误"));
    person.fill("654321", "123456");
    person.pick({"确定"});
    expectSubmitted("延期换证");
    EXPECT_EQ(platform->count("/yq/uploadImage"), 3);
}

TEST_F(LicenceTest, IsExtendedAlsoForWhoeverGoesBackMeanwhile)
{
    begin(BusinessStyle::RenewalExtension);
    takePhotoFor("延期事由证明照片");
    press("下一步");
    platform->delay("/yq/uploadImage", std::chrono::seconds(2));
    person.scrollTo("确定");
    person.fill("请输入手机验证码", "123456");
    person.tap("确定");
    top().back();
    press("下一步");
    submit();
    EXPECT_TRUE(person.waitFor("上传照片失败，请重新提交")) << "the first would be saved with the second photo";
    EXPECT_TRUE(person.waitFor("延期换证：申请提交成功"));
    EXPECT_EQ(stack().viewControllers().size(), 1) << "neither the form nor its new confirmation sends it again";
    EXPECT_EQ(platform->count("/yq/uploadImage"), 1);
}

TEST_F(LicenceTest, BeginsWithTheRules)
{
    readQuickly();
    go(enterLicenceBusiness, BusinessStyle::LicenceRenewal);
    agreeToNotice();
    ASSERT_TRUE(person.waitFor("用户申告"));
    person.settle();
    person.look("licence_rules");
    person.tap("下一步");
    person.pick({"上述内容本人已认真阅读", "上述内容本人已认真阅读", "下一步"});
    EXPECT_EQ(top().title(), "用户申告") << "not without the tick";
    person.pick({"上述内容本人已认真阅读", "下一步"});
    EXPECT_EQ(top().title(), "确认期满换证信息");
    person.look("licence_holder");
    top().back();
    EXPECT_EQ(stack().viewControllers().size(), 1);

    begin(BusinessStyle::HealthProofExtension);
    top().back();
    EXPECT_EQ(top().title(), "确认提交身体证明信息");
    top().back();
    EXPECT_EQ(top().title(), "延期提交身体证明业务须知") << "the rules are behind him";
}

TEST_F(LicenceTest, TakesWhatThePlatformLeavesOut)
{
    const QJsonObject holder{{"sfzmhm", user}, {"yxqz", licence.yxqz}, {"zjcx", "A1"}, {"fzjg", "苏A"}};
    platform->answerWith("/hz/initClhz", QJsonObject{{"drv", holder}, {"hz", "2"}, {"xzjcx", "F"}, {"gbf", "0"}});
    begin(BusinessStyle::OverAgeRenewal);
    person.tap("降级后车型");
    person.tap("取件方式");
    EXPECT_FALSE(person.sees("C2")) << "nothing to choose";
    EXPECT_FALSE(person.sees("网点自取"));
    person.pick({"下一步"});
    EXPECT_TRUE(person.reads("未知")) << "the price and the total";
    EXPECT_FALSE(person.reads("8元合计"));
    stack().popToRoot(false);

    platform->answerWith("/yq/initYqhz", QJsonObject{{"drv", holder}});
    begin(BusinessStyle::RenewalExtension);
    press("下一步");
    EXPECT_TRUE(person.waitFor("请选择延期原因"));
    stack().popToRoot(false);

    platform->answerWith(
        "/yq/initYqhz",
        QJsonObject{{"drv", holder}, {"appyqyy", QJsonArray{QJsonObject{{"yqyyKey", "9"}, {"yqyyValue", "其他"}}}}});
    begin(BusinessStyle::RenewalExtension);
    EXPECT_TRUE(person.sees("请输入延期具体原因")) << "the only reason is the last one too";
}

TEST_F(LicenceTest, GetsANewPhoto)
{
    for (const bool fromAlbum : {true, false}) {
        go(openLicencePhoto);
        ASSERT_TRUE(person.waitFor("提交驾驶证照片"));
        person.settle();
        person.look("licence_photo_sample");
        person.tap(QPointF(20, 20)); // closes the sample
        person.wait(0.5);
        press("确定");
        EXPECT_TRUE(person.waitFor("请上传驾驶证照片"));
        tapPhotoOf("驾驶证照片");
        person.pick({fromAlbum ? "从相册选择" : "拍照"});
        const QImage screen = person.look();
        person.tap(fromAlbum ? QPointF(40, 110) : QPointF(screen.width() / 2.0, screen.height() - 48.0));
        EXPECT_TRUE(person.waitUntilGone("取消"));
        person.look("licence_photo");
        press("确定");
        ASSERT_TRUE(person.waitFor("业务流水号"));
        person.look("licence_photo_status");
        const QImage sent = QImage::fromData(platform->last("/userinfo/uploaddrvImage").files.front().bytes, "JPEG");
        EXPECT_EQ(sent.width(), 720);
        top().back();
        EXPECT_EQ(stack().viewControllers().size(), 1) << "past the form";
        go(openLicencePhoto);
        EXPECT_TRUE(person.waitFor(world.applications.last().number));
        top().back();
        world.applications.removeLast();
    }
    platform->answerWith("/userinfo/initTjzp", QJsonObject{{"canDo", "0"}, {"xm", "李小雨"}});
    go(openLicencePhoto);
    EXPECT_TRUE(person.waitFor("请先去车管所完成面签"));
    person.look("licence_photo_refused");
}

TEST_F(LicenceTest, SaysWhyABusinessIsClosed)
{
    licence.serviceMessages.clear();
    for (const auto &[style, why] : {std::pair{BusinessStyle::LicenceRenewal, "期满前90日内方可办理期满换证"},
                                     {BusinessStyle::OverAgeRenewal, "您的年龄未达到60周岁"},
                                     {BusinessStyle::RenewalExtension, "期满前90日内方可办理延期换证"},
                                     {BusinessStyle::ReviewExtension, "您的驾驶证目前无需审验"},
                                     {BusinessStyle::HealthProofExtension, "您目前无需提交身体条件证明"}}) {
        go(enterLicenceBusiness, style);
        EXPECT_TRUE(person.waitFor(why));
    }
    world.file({.user = user, .function = "2003", .name = "遗失补证"});
    go(enterLicenceBusiness, BusinessStyle::LostLicence);
    EXPECT_TRUE(person.waitFor("正在办理中"));
    platform->refuse("/userinfo/initTjzp");
    go(openLicencePhoto);
    EXPECT_TRUE(person.waitFor(busy));
    EXPECT_EQ(stack().viewControllers().size(), 1);

    enterAs("320103196203046014"); // the sample account for whom they are open
    readQuickly();
    go(enterLicenceBusiness, BusinessStyle::OverAgeRenewal);
    EXPECT_TRUE(person.waitFor("超龄换证业务须知"));
}

} // namespace
