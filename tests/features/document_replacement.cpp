#include "features/document_replacement/document_replacement.h"
#include "features/document_replacement/BhphBusinessModel.h"
#include "features/progress/progress.h"
#include "features/regions/regions.h"
#include "tests/support/HomepageTest.h"
#include "ui/Dates.h"

namespace {

const QJsonArray kinds{
    QJsonObject{{"ywyyKey", "A"}, {"ywyyValue", "补领"}, {"sqyykey", "21"}},
    QJsonObject{{"ywyyKey", "B"}, {"ywyyValue", "换领"}, {"sqyykey", "3"}},
};
const QJsonArray reasons{
    QJsonObject{{"ywyyKey", "1"}, {"ywyyValue", "丢失"}},
    QJsonObject{{"ywyyKey", "2"}, {"ywyyValue", "灭失"}},
    QJsonObject{{"ywyyKey", "3"}, {"ywyyValue", "损毁，或者因磨损、褪色而字迹不清、无法辨认，不能继续使用"}},
};

struct ReplacementTest : HomepageTest
{
    const QString plates = "/vehBhl/numberPlate/saveflows", permits = "/vehBhl/travelCard/saveflows",
                  stickers = "/vehBhl/cert/saveflows";
    /// What the platform allows for the first vehicle.
    QJsonObject check{{"ywlx", "K"},
                      {"gbf", "100"},
                      {"pzywsfzq", "1"},
                      {"appywyy", kinds},
                      {"appsqyy", reasons},
                      {"veh", QJsonObject{{"fzjg", "苏A"}}},
                      {"appywmc", "补领合格标志"}};

    void begin(BusinessStyle style)
    {
        enter();
        startMapKit();
        go(fillInReplacement, Replacement{style, world.vehiclesOf(user).first(), check});
        person.settle();
    }
    void beginWithPlates(const QString &mayComeAlone)
    {
        for (const char *flag : {"vehsflp", "vehhpnfyj", "vehhpzq"})
            check[flag] = "1";
        check["lpgbf"] = "5";
        check["hpnfddyj"] = mayComeAlone;
        begin(BusinessStyle::PlateReplacement);
    }

    /// Of the document itself: the temporary plate has such a row too, further down.
    void fetchPlates() const
    {
        person.tap(QPointF(200, rowOf("提供材料") + 60));
        person.pick({"网点自取"});
    }
    qreal rowOf(const QString &text) const
    {
        const View *view = person.find(text);
        return view ? Person::middleOf(*view).y() : 0;
    }
    void goOn() const
    {
        person.scrollTo("下一步");
        person.pick({"下一步"});
    }
    void confirm() const
    {
        person.scrollTo("请输入手机验证码");
        person.fill("请输入手机验证码", "123456");
        person.scrollTo("确定");
        person.pick({"确定"});
    }
    const sandbox::Application &filed() const { return world.applications.last(); }
};

} // namespace

TEST(Replacements, FollowWhatTheServerAllows)
{
    struct Case
    {
        const char *what;
        BhphBusinessModel business;
        DeliveryRules plates;
        std::optional<TemporaryPlateRules> whenPosted, whenPickedUp;
    };
    const TemporaryPlateRules free{true, true}, fixed{false, false};
    const Case cases[] = {
        {"nothing", {}, {false, true}, {}, {}},
        {"post only", {.vehhpnfyj = "1"}, {true, false}, {}, {}},
        {"both", {.vehhpnfyj = "1", .vehhpzq = "1"}, {true, true}, {}, {}},
        {"pick-up only", {.vehhpnfyj = "0", .vehhpzq = "0"}, {false, true}, {}, {}},
        {"plates may come alone", {.hpnfddyj = "1", .vehsflp = "1"}, {false, true}, free, free},
        {"no plates by post without a temporary one", {.hpnfddyj = "0", .vehsflp = "1"}, {false, true}, fixed, free},
        {"a temporary plate only by post",
         {.pzywsfzq = "0", .hpnfddyj = "1", .vehsflp = "1"},
         {false, true},
         TemporaryPlateRules{true, false},
         TemporaryPlateRules{true, false}},
        {"a temporary plate in any case",
         {.vehsflp = "1"},
         {false, true},
         TemporaryPlateRules{false, true},
         TemporaryPlateRules{false, true}},
    };
    for (const Case &one : cases) {
        EXPECT_EQ(deliveryRules(one.business, true), one.plates) << one.what;
        EXPECT_EQ(temporaryPlateRules(one.business, true), one.whenPosted) << one.what;
        EXPECT_EQ(temporaryPlateRules(one.business, false), one.whenPickedUp) << one.what;
    }
    EXPECT_TRUE(deliveryRules({.pzywsfzq = "1"}, false).canBePickedUp) << "a permit or sticker";
    EXPECT_FALSE(deliveryRules({}, false).canBePickedUp);
}

TEST_F(ReplacementTest, OfPlatesComesWithATemporaryOne)
{
    beginWithPlates("1");
    person.look("plates_form");
    EXPECT_TRUE(person.sees("灭失")) << "the first of its own reasons";
    goOn();
    person.look("plates_confirm");
    EXPECT_TRUE(person.reads("105元"));
    EXPECT_TRUE(person.reads("125.50元")) << "105 + 8 + 12.50";
    person.scrollTo("获取验证码");
    person.tap("获取验证码");
    ASSERT_TRUE(person.waitFor("重新发送("));
    EXPECT_EQ(platform->last("/userinfo/sjhm").ticket["gnid"], "1002");
    confirm();
    ASSERT_TRUE(person.waitFor("申请已提交成功"));

    const sandbox::Call sent = platform->last(plates);
    const QString address = sent.text("sxh");
    EXPECT_EQ(sent.data, (QJsonObject{{"fzjg", "苏A"},
                                      {"jdcxh", "32010000000001"},
                                      {"ywlx", "K"},
                                      {"ywyy", "A"},
                                      {"sqyy", "2"},
                                      {"sfyj", "1"},
                                      {"sxh", address},
                                      {"wddm", ""},
                                      {"sflp", "1"},
                                      {"lpsfyj", "1"},
                                      {"sxh1", address},
                                      {"wddm1", ""}}));
    EXPECT_EQ(filed().plate, "苏A8Q66D");
    EXPECT_TRUE(person.sees(filed().number));
    person.look("plates_submitted");
    platform->refuse("/useraddress/getprice");
    person.pick({"申请记录"});
    EXPECT_EQ(top().title(), "补领号牌申请记录");
    EXPECT_TRUE(person.sees("12.50元")) << "as it was confirmed";
    EXPECT_FALSE(person.sees("系统繁忙"));
    person.look("plates_record");
}

TEST_F(ReplacementTest, SendsNothingThatWasChosenAndGivenUp)
{
    beginWithPlates("0");
    person.tap("需要临时号牌");
    EXPECT_TRUE(person.sees("临时号牌")) << "plates aren't posted alone";
    const qreal next = rowOf("提供材料");
    person.pick({"换领"});
    EXPECT_TRUE(person.sees("原号牌"));
    EXPECT_TRUE(person.sees("损毁"));
    EXPECT_GT(rowOf("提供材料"), next) << "a long reason gets its room at once";
    fetchPlates();
    person.look("plates_form_pick_up");
    goOn();
    EXPECT_EQ(top().title(), "确认提交");
    top().back();
    person.settle();

    person.scrollTo("需要临时号牌");
    person.tap("需要临时号牌");
    goOn();
    EXPECT_FALSE(person.sees("￥合计"));
    person.look("plates_confirm_pick_up");
    confirm();
    ASSERT_TRUE(person.waitFor("申请已提交成功"));
    const sandbox::Call sent = platform->last(plates);
    EXPECT_EQ(sent.ticket["gnid"], "1012");
    EXPECT_EQ(sent.text("ywyy") + sent.text("sqyy") + sent.text("sfyj"), "B30");
    EXPECT_EQ(sent.text("sxh") + sent.text("sxh1") + sent.text("wddm1"), "");
    EXPECT_EQ(sent.text("sflp") + sent.text("lpsfyj"), "00");
    EXPECT_EQ(filed().place, sent.text("wddm"));
    EXPECT_EQ(platform->last("/process/businotice").ticket["gnid"], "1002") << "an exchange has the same notices";
}

TEST_F(ReplacementTest, OfAPermitIsPostedOrFetched)
{
    check["vehsflp"] = "1"; // means nothing here
    begin(BusinessStyle::PermitReplacement);
    person.look("permit_form");
    goOn();
    EXPECT_TRUE(person.sees("补领行驶证"));
    EXPECT_TRUE(person.reads("邮政寄递"));
    EXPECT_TRUE(person.reads("108元"));
    person.look("permit_confirm");
    confirm();
    ASSERT_TRUE(person.waitFor("申请已提交成功"));
    EXPECT_EQ(top().title(), "补换行驶证");
    EXPECT_EQ(platform->last(permits).ticket["gnid"], "1004");
    EXPECT_FALSE(platform->last(permits).data.contains("wddm"));

    world.applications.removeLast(); // the office takes one at a time
    begin(BusinessStyle::PermitReplacement);
    person.pick({"换领"});
    fetchPlates();
    goOn();
    confirm();
    ASSERT_TRUE(person.waitFor("申请已提交成功"));
    EXPECT_EQ(top().title(), "换领行驶证");
    EXPECT_EQ(platform->last(permits).ticket["gnid"], "1014");
    EXPECT_FALSE(platform->last(permits).data.contains("sxh"));
    EXPECT_FALSE(filed().isPosted);
}

TEST_F(ReplacementTest, OfAStickerWantsAnInsuranceFirst)
{
    check["netVehInsure"] = QJsonObject{{"sxrq", "2020-02-29 00:00:00"}, {"zzrq", "不详"}};
    begin(BusinessStyle::StickerReplacement);
    person.look("insurance");
    goOn();
    EXPECT_TRUE(person.waitFor("请选择终止日期"));
    person.pick({"保险生效日期", "确定"});
    EXPECT_TRUE(person.sees("2021-02-28")) << "a year after the first day";
    goOn();
    EXPECT_TRUE(person.waitFor("保险终止日期必须大于今天"));

    check.remove("netVehInsure");
    begin(BusinessStyle::StickerReplacement);
    const QDate today = QDate::currentDate();
    EXPECT_TRUE(person.sees(dateToDefaultStr(today)));
    EXPECT_TRUE(person.sees(dateToDefaultStr(dateafterMonth(today, 12))));
    goOn();
    EXPECT_TRUE(person.waitFor("请上传发票照片"));
    person.scrollTo("保险发票照片");
    QImage invoice(900, 900, QImage::Format_RGB32);
    invoice.fill(Qt::darkCyan);
    choosePhoto(QPointF(180, rowOf("保险发票照片") + 100), invoice);
    person.settle();
    person.look("insurance_photo");
    platform->refuse("/vehBhl/cert/saveinsure");
    goOn();
    EXPECT_TRUE(person.waitFor("系统繁忙"));
    EXPECT_EQ(top().title(), "提交保险资料");
    platform->allow("/vehBhl/cert/saveinsure");
    goOn();
    EXPECT_EQ(top().title(), "资料填写");
    person.look("sticker_form");
    goOn();
    EXPECT_TRUE(person.sees("补领合格标志"));
    confirm();
    ASSERT_TRUE(person.waitFor("申请已提交成功"));
    EXPECT_EQ(top().title(), "补领合格标志");
    EXPECT_EQ(platform->last(stickers).ticket["gnid"], "1005");
}

TEST_F(ReplacementTest, StopsWhereSomethingIsMissing)
{
    world.addresses.clear();
    world.offices.clear();
    begin(BusinessStyle::PermitReplacement);
    goOn();
    EXPECT_TRUE(person.waitFor("请选择邮寄地址"));
    fetchPlates();
    goOn();
    EXPECT_EQ(top().title(), "资料填写");

    check["appywyy"] = QJsonArray();
    begin(BusinessStyle::PermitReplacement);
    person.look("permit_without_reasons");
    goOn();
    EXPECT_TRUE(person.waitFor("请选择申请原因"));
    fetchPlates();
    goOn();
    EXPECT_FALSE(person.sees("请选择申请原因")) << "first the station";
    check["pzywsfzq"] = "0";
    begin(BusinessStyle::StickerReplacement);
    EXPECT_EQ(platform->count("/map/platesite"), 0) << "a permit comes from other stations";
}

TEST_F(ReplacementTest, TellsOfAnAnswerThatGotLost)
{
    begin(BusinessStyle::PermitReplacement);
    goOn();
    platform->cutOff(permits);
    confirm();
    EXPECT_TRUE(person.waitFor("网办进度"));
    EXPECT_EQ(top().title(), "确认提交");
    EXPECT_EQ(platform->count(permits), 1);
}

TEST_F(ReplacementTest, IsNotSentAgainByWhoeverLeftMeanwhile)
{
    begin(BusinessStyle::PermitReplacement);
    goOn();
    platform->delay(permits, std::chrono::seconds(2));
    person.scrollTo("请输入手机验证码");
    person.fill("请输入手机验证码", "123456");
    person.scrollTo("确定");
    person.tap("确定");
    top().back();
    person.pick({"李小雨"});
    EXPECT_TRUE(person.waitFor("补换行驶证：已提交，请查看结果"));
    EXPECT_EQ(top().title(), "邮寄地址") << "what he does there stays";
    top().back();
    person.settle();
    EXPECT_EQ(stack().viewControllers().size(), 1) << "the form could apply again";
}

TEST_F(ReplacementTest, LeadsFromTheHomePageToTheProgress)
{
    start();
    readQuickly();
    person.scrollTo("补换号牌");
    person.pick({"补换号牌", "苏A8Q66D"});
    agreeToNotice();
    ASSERT_TRUE(person.waitFor("机动车状态"));
    goOn();
    ASSERT_TRUE(person.waitFor("需要临时号牌"));
    goOn();
    confirm();
    ASSERT_TRUE(person.waitFor("申请已提交成功"));
    person.pick({"查看业务办理进度"});
    EXPECT_TRUE(person.waitFor("受理"));
    person.look("plates_progress");
    top().back();
    person.settle();
    top().back();
    person.pick({"苏A8Q66D"});
    EXPECT_TRUE(person.waitFor("该机动车有同类业务正在办理"));

    stack().popToRoot(false);
    go(openProgress);
    EXPECT_TRUE(person.waitFor(filed().number));
    person.look("plates_in_progress_list");
}
