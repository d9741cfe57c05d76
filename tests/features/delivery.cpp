#include "features/delivery/delivery.h"
#include "features/regions/regions.h"
#include "tests/support/ScreenTest.h"
#include "ui/FormRows.h"

using namespace std::chrono_literals;

namespace {

const QString busy = "系统繁忙，请稍后再试";

/// A form that asks how two documents get to the user, and the page that confirms it.
class DeliveryForm : public BaseViewController
{
public:
    explicit DeliveryForm(const DeliveryQuestion &question) : question_(question) { setTitle("资料填写"); }

    std::unique_ptr<DeliveryRows> first, second;

protected:
    void viewDidLoad() override
    {
        first = std::make_unique<DeliveryRows>(*this, question_);
        second = std::make_unique<DeliveryRows>(*this, question_, first.get());
        const auto form = add<Form>(view()->bounds());
        form->setSections({{.rows = first->rows(), .title = "号牌"}, {.rows = second->rows(), .title = "临时号牌"}});
    }

private:
    DeliveryQuestion question_;
};

class Confirmation : public BaseViewController
{
public:
    Confirmation(const DeliveryQuestion &question, Money fee, std::vector<DeliveredItem> items)
        : question_(question), fee_(fee), items_(std::move(items))
    {
    }

protected:
    void viewDidLoad() override
    {
        bill_ = std::make_unique<DeliveryBill>(*this, question_, "1002", fee_, items_);
        auto sections = bill_->sections();
        sections.insert(sections.begin(), {.rows = {make<ValueRow>("工本费", bill_->feeText())}});
        add<Form>(view()->bounds())->setSections(sections);
    }

private:
    DeliveryQuestion question_;
    Money fee_;
    std::vector<DeliveredItem> items_;
    std::unique_ptr<DeliveryBill> bill_;
};

struct DeliveryTest : ScreenTest
{
    const DeliveryQuestion vehicle{.fzjg = "苏A", .businessType = "1"}, licence{.fzjg = "苏A", .businessType = "2"};

    std::shared_ptr<DeliveryForm> fillIn(const DeliveryQuestion &question)
    {
        const auto form = make<DeliveryForm>(question);
        open(form);
        person.settle();
        return form;
    }
    void confirm(const DeliveryQuestion &question, Money fee, std::vector<DeliveredItem> items)
    {
        open(make<Confirmation>(question, fee, std::move(items)));
        person.settle();
    }
};

/// The user's own address book.
struct AddressBook : DeliveryTest
{
    const QList<sandbox::PostalAddress> &kept() { return world.addresses[user]; }

    void openBook()
    {
        enter();
        go(openAddresses);
        person.settle();
    }
    void writeStreet(const QString &street) const
    {
        person.fill("请输入详细街道地址", street);
        person.settle();
    }
};

} // namespace

TEST_F(DeliveryTest, AsksForEachDocumentHowAndWhere)
{
    enter();
    startMapKit();
    putPhoneAt(nanjing);
    const auto form = fillIn(vehicle);
    EXPECT_EQ(platform->count("/useraddress/list"), 1) << "both documents share one list";
    EXPECT_EQ(form->first->delivery().address.dqqh, "鼓楼区") << "the default address";
    person.look("delivery_form");

    person.pick({"取件方式", "网点自取"});
    EXPECT_TRUE(form->first->delivery().isPosted) << "the lower document was changed";
    EXPECT_FALSE(form->second->delivery().isPosted);
    person.pick({"南京市车辆管理所"});
    person.look("delivery_stations");
    EXPECT_EQ(platform->last("/map/certsite").ticket["businessType"], "2");
    person.tap(QPointF(window->width() - 30, Person::middleOf(*person.find("025-52281230")).y()));
    person.settle();
    EXPECT_EQ(form->second->delivery().station.name, "江宁政务服务中心车驾管窗口") << "beside its number, not on it";
    EXPECT_TRUE(form->second->fault().isEmpty());
    person.look("delivery_form_station");

    form->second->allow(true, false);
    EXPECT_TRUE(form->second->delivery().isPosted);
}

TEST_F(DeliveryTest, KnowsNoStationsFromNone)
{
    enter();
    platform->refuse("/map/certsite", "B100001", busy);
    const auto form = fillIn({.fzjg = "苏A", .businessType = "2", .canBePosted = false});
    EXPECT_EQ(form->second->fault(), "网点加载失败，请重新加载");
    person.look("delivery_form_failed");
    platform->allow("/map/certsite");
    person.pick({"加载失败，点击重新加载"});
    EXPECT_TRUE(person.waitFor("南京市车辆管理所"));
    EXPECT_EQ(form->second->delivery().station.name, "南京市车辆管理所");

    fillIn({.fzjg = "浙A", .businessType = "2", .canBePosted = false});
    person.tap("暂无网点数据");
    EXPECT_EQ(top().title(), "资料填写");
}

TEST_F(DeliveryTest, AddsExactlyWhatThePostTakes)
{
    enter();
    const auto form = fillIn(vehicle);
    const Delivery posted = form->first->delivery();
    Delivery pickedUp = posted;
    pickedUp.isPosted = false;
    pickedUp.station = {
        .code = "1", .name = "南京市车辆管理所", .address = "大明路131号", .phoneArr = {"025-1", "025-2"}};

    confirm(vehicle, Money::fromYuan("105"), {{"号牌", posted}, {"临时号牌", posted, "1"}});
    EXPECT_TRUE(person.reads("125.50元"));
    person.look("delivery_bill");
    platform->refuse("/useraddress/getprice", "B100001", busy);
    confirm(vehicle, Money::fromYuan("105"), {{{}, posted}});
    EXPECT_FALSE(person.reads("113元"));
    EXPECT_TRUE(person.sees("未知"));
    person.look("delivery_bill_unknown");
    platform->allow("/useraddress/getprice");
    person.pick({"未知，点击重新加载"});
    EXPECT_TRUE(person.reads("113元"));
    const int asked = platform->count("/useraddress/getprice");
    confirm(vehicle, Money::fromYuan("105"), {{{}, pickedUp}});
    EXPECT_FALSE(person.sees("￥合计"));
    EXPECT_EQ(platform->count("/useraddress/getprice"), asked);
    person.look("delivery_bill_station");

    platform->answerWith("/useraddress/getprice", QJsonValue("0"));
    confirm(licence, Money::fromYuan("10"), {{{}, posted}});
    EXPECT_TRUE(person.sees("邮寄费用未知")) << "a licence is never sent for nothing";
    confirm(vehicle, Money::fromYuan("10"), {{{}, posted}});
    EXPECT_TRUE(person.sees("邮寄费用0元"));
}

TEST_F(DeliveryTest, ChoosesAnAddressAndFollowsTheBook)
{
    enter();
    const auto form = fillIn(vehicle);
    person.pick({"北京西路70号"});
    person.look("addresses_choose");
    person.pick({"中山东路532号"});
    EXPECT_EQ(top().title(), "资料填写");
    EXPECT_EQ(form->second->delivery().address.dqqh, "玄武区");
    EXPECT_EQ(form->first->delivery().address.dqqh, "鼓楼区");

    person.pick({"中山东路532号", "中山东路532号"}); // into the book, and out of it with the same
    person.pick({"中山东路532号"});
    const View &chosen = *person.find("中山东路532号");
    person.tap(chosen.convertTo(*window, QPointF(chosen.width() - 75, chosen.height() + 30)));
    person.pick({"确定"});
    EXPECT_EQ(world.addresses[user].size(), 1);
    top().back();
    person.settle();
    EXPECT_EQ(form->second->delivery().address.dqqh, "鼓楼区") << "the chosen one is gone";
}

TEST_F(DeliveryTest, LearnsOnTheWayBackWhatCouldNotBeLoaded)
{
    enter();
    const auto form = fillIn(licence);
    person.pick({"北京西路70号"});
    platform->refuse("/useraddress/list");
    const View &chosen = *person.find("北京西路70号");
    person.tap(chosen.convertTo(*window, QPointF(chosen.width() - 75, chosen.height() + 30)));
    person.pick({"确定"});
    platform->allow("/useraddress/list");
    top().back();
    EXPECT_TRUE(person.waitUntil([&] { return form->first->delivery().address.dqqh == u"玄武区"; }))
        << "the chosen one is gone";
}

TEST_F(DeliveryTest, OffersAFormToWhoeverHasNoAddress)
{
    enterAs(otherUser);
    const auto form = fillIn(vehicle);
    EXPECT_EQ(form->first->fault(), "请选择邮寄地址");
    person.pick({"点击进入邮件地址管理"});
    EXPECT_EQ(top().title(), "新增地址");
    person.pick({"所在地区", "北京", "北京市"});
    EXPECT_EQ(top().title(), "新增地址") << "a city without districts";
    person.fill("请输入详细街道地址", "长安街100号院");
    person.fill("请输入邮政编码", "100000");
    person.pick({"保存", "确定"});
    EXPECT_EQ(platform->last("/useraddress/saveaddress").ticket["businessType"], "2");
    person.settle();
    EXPECT_EQ(form->first->delivery().address.dqjd, "长安街100号院");
    EXPECT_TRUE(form->second->fault().isEmpty());
}

TEST_F(AddressBook, TakesANewAddressThatThePostKnows)
{
    openBook();
    person.look("addresses");
    tapBarButton();
    person.settle();
    person.look("address_new");
    person.pick({"保存"});
    EXPECT_TRUE(person.sees("请选择您所在的省市区"));
    person.pick({"所在地区", "江苏省"});
    person.look("address_city");
    person.pick({"苏州市"});
    person.look("address_district");
    person.pick({"姑苏区"});
    EXPECT_TRUE(person.sees("江苏省/苏州市/姑苏区"));

    writeStreet("平江路&12号 A=1");
    person.wait(0.4);
    person.look("address_suggestions");
    const sandbox::Call asked = platform->last("address/getaway");
    EXPECT_EQ(asked.text("detailInfo"), "平江路&12号 A=1");
    EXPECT_EQ(asked.text("city") + asked.text("county"), "320500320508");
    person.pick({"平江路&12号 A=12号楼"});
    person.fill("请输入邮政编码", "215000");
    person.pick({"设置默认地址"});
    person.look("address_filled");
    platform->refuse("/useraddress/saveaddress", "B100001", busy);
    person.pick({"保存"});
    EXPECT_TRUE(person.sees(busy));
    platform->allow("/useraddress/saveaddress");
    person.pick({"保存"});
    person.settle();
    EXPECT_EQ(top().title(), "邮寄地址");
    EXPECT_TRUE(person.sees("[默认]江苏省 苏州市 姑苏区 平江路&12号 A=12号楼"));
    EXPECT_EQ(kept().last().ltbmbh, "3205082");
    EXPECT_EQ(kept().last().sjrxm, "李小雨");
}

TEST_F(AddressBook, SuggestsWhereTheStreetWasTypedFirstOrFast)
{
    openBook();
    tapBarButton();
    person.settle();
    writeStreet("平江路\n12号");
    person.pick({"所在地区", "江苏省", "苏州市", "姑苏区", "平江路 12号1号楼"});
    person.look("address_region_last");

    platform->delay("address/getaway", 300ms);
    person.fill("平江路 12号1号楼", "人民路\n5号");
    person.fill("请输入邮政编码", "215000");
    person.wait(0.5);
    EXPECT_FALSE(person.sees("人民路 5号1号楼"));
    person.tap("人民路");
    EXPECT_TRUE(person.waitFor("人民路 5号1号楼"));
    person.tap("收件人");
    EXPECT_FALSE(person.sees("人民路 5号1号楼")) << "a tap beside them clears the fields that they cover";
    person.pick({"保存", "确定"});
    person.settle();
    EXPECT_EQ(kept().last().sjrdz, "江苏省 苏州市 姑苏区 人民路 5号");
}

TEST_F(AddressBook, SuggestsMoreThanFitsAtOnce)
{
    sandbox::Answer known;
    QJsonArray matches;
    for (int number = 1; number < 9; ++number)
        matches += QJsonObject{{"code", QString::number(number)}, {"address", QString("中山东路%1号院").arg(number)}};
    known.members = {{"result", matches}};
    platform->answerWith("address/getaway", known);
    openBook();
    person.tap("编辑");
    person.settle();
    person.tap("中山东路532号");
    ASSERT_TRUE(person.waitFor("中山东路3号院"));
    const QPointF last = Person::middleOf(*person.find("中山东路3号院"));
    person.drag(last, last - QPointF(0, 80), 0.5);
    person.pick({"中山东路5号院", "保存"});
    EXPECT_EQ(kept().first().ltbmbh, "5");
}

TEST_F(AddressBook, ChangesACopyAndAsksThePostAgain)
{
    openBook();
    world.addresses[user].first().ltbmbh = "known";
    person.drag({180, 200}, {180, 500}, 0.5);
    person.settle();
    person.tap("编辑");
    person.settle();
    person.look("address_edit");
    for (const auto &[street, fault] :
         {std::pair{QString("路4号"), "地址长度不能少于5个字符"}, {QString(51, u'路'), "地址长度不能大于50"}}) {
        person.fill(person.sees("请输入详细街道地址") ? "请输入详细街道地址" : "中山东路532号", street);
        person.pick({"保存"});
        EXPECT_TRUE(person.sees(fault));
        person.fill(street, "中山东路532号");
    }
    person.pick({"保存"});
    person.look("address_unmatched");
    person.pick({"取消"});
    EXPECT_EQ(platform->count("/useraddress/saveaddress"), 0);
    top().back();
    person.settle();
    EXPECT_TRUE(person.sees("中山东路532号"));
}

TEST_F(AddressBook, HandsTheDefaultOnWhenItGoes)
{
    openBook();
    for (int left = 1; left >= 0; --left) {
        person.pick({"删除", "确定"});
        person.settle();
        ASSERT_EQ(kept().size(), left);
    }
    EXPECT_TRUE(person.sees("您好，您还没有添加邮寄地址。"));
    person.look("addresses_none");
}

TEST_F(AddressBook, HandsTheDefaultOnWhenTheAnswerGetsLost)
{
    openBook();
    platform->cutOff("/useraddress/deladdress");
    const View &first = *person.find("北京西路70号");
    person.tap(first.convertTo(*window, QPointF(first.width() - 75, first.height() + 30)));
    person.pick({"确定"});
    EXPECT_TRUE(person.waitFor("[默认]江苏省 南京市 玄武区 中山东路532号"));
}

TEST_F(AddressBook, SaysThatItCouldNotBeLoaded)
{
    platform->cutOff("/useraddress/list");
    openBook();
    EXPECT_FALSE(person.sees("您好，您还没有添加邮寄地址。"));
    platform->allow("/useraddress/list");
    person.pick({"加载失败，点击重新加载"});
    EXPECT_TRUE(person.waitFor("中山东路532号"));
}
