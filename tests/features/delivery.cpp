#include "features/delivery/delivery.h"
#include "features/regions/regions.h"
#include "tests/support/ScreenTest.h"
#include "ui/FormRows.h"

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
    person.pick({"江宁政务服务中心车驾管窗口"});
    EXPECT_EQ(form->second->delivery().station.name, "江宁政务服务中心车驾管窗口");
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
    person.pick({"暂无网点数据"});
    EXPECT_EQ(top().title(), "自取网点列表") << "it may only not be known";
    platform->allow("/map/certsite");
    person.pick({"加载失败，点击重新加载", "南京市车辆管理所"});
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
