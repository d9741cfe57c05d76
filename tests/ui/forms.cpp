#include "platform/NavigationController.h"
#include "platform/TabBarController.h"
#include "platform/WebView.h"
#include "platform/Window.h"
#include "tests/support/Person.h"
#include "tests/support/Phones.h"
#include "ui/AwaitsPayment.h"
#include "ui/CalendarMonths.h"
#include "ui/CarTableViewCell.h"
#include "ui/ChoiceListController.h"
#include "ui/Colors.h"
#include "ui/DateRangeController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/LinesRow.h"
#include "ui/NewPasswordRows.h"
#include "ui/PagedList.h"
#include "ui/PhoneCodeRow.h"
#include "ui/PhotoRow.h"
#include "ui/PlateRows.h"
#include "ui/Toast.h"
#include "ui/WebPageController.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

const QString address = "江苏省南京市玄武区中山东路532号金蝶科技园D栋3楼车辆管理所玄武分所驾驶人科";

class Forms : public testing::TestWithParam<QSize>
{
protected:
    Forms()
    {
        window->setRootViewController(navigation);
        window->makeKeyAndVisible();
        screen->setTitle("资料填写");
        navigation->push(screen, false);
        person.waitFor("资料填写");
    }
    ~Forms() override { window->hide(); }

    std::shared_ptr<Form> showForm() const { return screen->add<Form>(screen->view()->bounds()); }
    void look(const QString &name) const { person.look(QString("forms_%1_%2").arg(name).arg(GetParam().width())); }

    const Person person{GetParam()};
    const std::shared_ptr<BaseViewController> screen = make<BaseViewController>();
    const std::shared_ptr<NavigationController> navigation = make<NavigationController>(make<BaseViewController>());
    const std::shared_ptr<Window> window = make<Window>();
};

INSTANTIATE_TEST_SUITE_P(Phones, Forms, everyPhone, nameOfPhone);

TEST_P(Forms, AreFilledInRowByRow)
{
    QStringList done;
    const auto number = make<FieldRow>("证件号码", "请输入证件号码", FieldKind::IdentityNumber);
    const auto phone = make<FieldRow>("联系人手机号码", "请输入手机号码", FieldKind::PhoneNumber);
    const auto password = make<FieldRow>("登录密码", "请输入密码", FieldKind::Password);
    const auto kind = make<ValueRow>("证件类型", "A居民身份证");
    kind->offer({"A居民身份证", "C军官"}, [&](int index) { done << QString::number(index); });
    const auto state = make<ValueRow>("机动车状态");
    state->setTags({"逾期未检验", "违法未处理"}, 0xef5350);
    const auto agreed = make<TickRow>("我已认真阅读并同意上述须知，确认所填写的资料真实有效，愿意承担相应责任", true);
    const auto form = showForm();
    form->setSections({{.rows = {kind, number, phone, password, make<PhoneCodeRow>()}},
                       {.rows = {make<ValueRow>("住所地址", address), state}, .title = "邮寄地址"},
                       {.rows = {agreed}}});
    form->setSubmit(
        "下一步", [&] { done << "下一步"; }, "用户注册时登记的手机号码。如已更换，请先变更联系方式后再办理本业务。");
    look("new");

    const auto typeInto = [&](const FieldRow &row, const QString &text) {
        person.tap(*row.field());
        for (const QChar character : text)
            person.type(character);
    };
    typeInto(*number, "32010619851123402x9");
    EXPECT_EQ(number->text(), "32010619851123402X");
    typeInto(*phone, "138a123456789");
    EXPECT_EQ(phone->text(), "13812345678");
    typeInto(*password, "secret");
    EXPECT_FALSE(person.sees("secret"));
    look("filled");

    person.tap("证件类型");
    person.tap("C军官");
    EXPECT_EQ(kind->value(), "C军官");
    person.tap("我已认真阅读");
    EXPECT_FALSE(agreed->isTicked());
    person.drag({100, 400}, {100, 100});
    person.tap("下一步");
    look("end");
    EXPECT_THAT(done, ElementsAre("1", "下一步"));

    // Rows go, and those that stay keep what was typed.
    form->setSections({{.rows = {number}}});
    person.look();
    EXPECT_FALSE(person.sees("住所地址"));
    EXPECT_TRUE(person.sees("32010619851123402X"));
}

TEST_P(Forms, MakeRoomForWhatTheyHold)
{
    const auto remark = make<TextRow>("请输入反馈内容", 400, 100);
    const auto value = make<ValueRow>("地址", "南京");
    const auto form = showForm();
    form->setSections({{.rows = {remark, value, make<ValueRow>("电话", "025-1")}}});
    person.look();
    const qreal before = value->top();
    EXPECT_EQ(before, 115);
    person.tap(*remark->field());
    for (int i = 0; i < 8; ++i)
        person.type(address);
    person.wait(0.02);
    look("remark");
    EXPECT_EQ(value->top(), remark->bottom());
    EXPECT_GT(remark->height(), 180);
    person.type("还在");
    EXPECT_TRUE(remark->text().endsWith("还在"));

    const qreal low = value->height();
    value->setValue(address);
    form->update();
    person.look();
    EXPECT_GT(value->height(), low);

    form->setSections({{.rows = {value}, .title = address + address + address}});
    person.look();
    EXPECT_GT(value->top(), 45) << "a title wraps";

    remark->field()->setText({});
    form->setSections({{.rows = {remark, value}}});
    person.look();
    person.tap(*remark->field());
    person.type(QString(40, '\n'));
    person.look();
    const qreal end = remark->convertTo(*form, remark->bounds()).bottom();
    EXPECT_LT(end, form->height() + 10) << "one sees the line that one writes";
}

/// A list of numbers, ten on each page, whose server answers when it is told to.
class Numbers : public BaseViewController, public TableSource
{
public:
    struct Page
    {
        QList<int> numbers;
        int total = 0;
    };
    std::vector<std::pair<int, Answer<Page>>> asked;
    PagedList<int> numbers;
    std::shared_ptr<TableView> table;

    int numberOfRows(int) override { return int(numbers.rows().size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        const auto cell = table->dequeue<ValueRow>("number");
        cell->setTitle(QString("第%1条").arg(numbers.rows()[path.row]));
        return cell;
    }

    void answer(std::size_t question, int first, int count, int total = 25)
    {
        Page page{.total = total};
        for (int i = 0; i < count; ++i)
            page.numbers << first + i;
        asked.at(question).second({.data = page, .codeIndex = 0});
    }

protected:
    void viewDidLoad() override
    {
        table = add<TableView>(view()->bounds());
        table->setSource(this);
        numbers.start(*this, table, "暂无罚款缴纳信息", [this](const auto &page) {
            asked.emplace_back(page.number, page.answer([](const Page &data) { return data.numbers; },
                                                        [](const Page &data) { return data.total; }));
        });
    }
};

TEST_P(Forms, ListsComePageByPage)
{
    const auto list = make<Numbers>();
    navigation->push(list, false);
    person.waitFor("加载中...");
    const auto pullUp = [&] {
        for (int i = 0; i < 4; ++i)
            person.drag({100, 450}, {100, 100});
        person.wait(0.01);
    };
    const auto pages = [&] {
        QList<int> all;
        for (const auto &[page, answer] : list->asked)
            all << page;
        return all;
    };
    list->asked[0].second({.codeIndex = 88, .message = "网络请求失败"});
    person.look();
    EXPECT_TRUE(person.sees("网络请求失败"));
    EXPECT_FALSE(person.sees("暂无罚款缴纳信息")) << "nobody knows";
    look("failed");
    person.tap("加载失败，点击重新加载");
    list->answer(1, 1, 10);
    person.look();
    EXPECT_TRUE(person.sees("第1条"));
    pullUp();
    list->asked.back().second({.codeIndex = 88, .message = "网络请求失败"});
    person.look();
    EXPECT_EQ(list->numbers.rows().size(), 10);
    pullUp();
    EXPECT_THAT(pages(), ElementsAre(1, 1, 2, 2)) << "a page that failed is asked for again";
    look("page");

    // A refresh takes the place of the page that is still on its way.
    list->numbers.refresh();
    list->answer(4, 101, 10);
    list->answer(3, 11, 10);
    person.look();
    EXPECT_EQ(list->numbers.rows().size(), 10);
    EXPECT_EQ(list->numbers.rows().front(), 101);
    EXPECT_FALSE(person.sees("加载中..."));

    pullUp();
    list->answer(5, 111, 10);
    pullUp();
    list->answer(6, 121, 5);
    person.look();
    EXPECT_EQ(list->numbers.rows().size(), 25);
    pullUp();
    EXPECT_THAT(pages(), ElementsAre(1, 1, 2, 2, 1, 2, 3)) << "there is no fourth page";
    EXPECT_TRUE(person.sees("第125条"));

    // After a change all of them come again, and the list stays where it is.
    list->numbers.setOutdated();
    list->answer(7, 201, 10);
    list->answer(8, 211, 10);
    EXPECT_TRUE(person.sees("第125条"));
    list->answer(9, 221, 5);
    person.look();
    EXPECT_TRUE(person.sees("第225条"));
    EXPECT_EQ(list->numbers.rows().size(), 25);

    list->numbers.setOutdated();
    list->answer(10, 301, 10);
    list->asked[11].second({.codeIndex = ResultCodeList::NoData});
    EXPECT_EQ(list->numbers.rows().size(), 10) << "there are fewer pages now";
    EXPECT_EQ(list->numbers.rows().front(), 301);

    list->numbers.restart();
    person.look();
    EXPECT_FALSE(person.sees("第301条"));
    list->asked.back().second({.codeIndex = ResultCodeList::NoData});
    EXPECT_TRUE(person.waitFor("暂无罚款缴纳信息"));
    look("empty");

    list->numbers.refresh();
    navigation->pop(false);
    list->answer(13, 1, 10);
    EXPECT_TRUE(list->numbers.rows().isEmpty()) << "the answer for a screen that was left";
}

TEST_P(Forms, AnOutdatedListAsksUntilItHasAnAnswer)
{
    const auto list = make<Numbers>();
    navigation->push(list, false);
    person.look();
    list->answer(0, 1, 20);
    navigation->push(make<BaseViewController>(), false);
    list->numbers.setOutdated();
    person.look();
    EXPECT_EQ(list->asked.size(), 1u) << "nobody sees it";
    for (const std::size_t question : {1, 2}) {
        navigation->popTo(*list, false);
        ASSERT_EQ(list->asked.size(), question + 1);
        if (question == 1)
            list->asked[question].second({.codeIndex = 88, .message = "网络请求失败"});
        else
            list->answer(question, 21, 20, 20);
        person.look();
        EXPECT_TRUE(person.sees(question == 1 ? "第1条" : "第21条"));
        navigation->push(make<BaseViewController>(), false);
    }
    navigation->popTo(*list, false);
    EXPECT_EQ(list->asked.size(), 3u);

    person.drag({100, 450}, {100, 250});
    person.wait(0.5);
    EXPECT_GT(list->table->contentOffset().y(), 0);
    list->numbers.refresh();
    list->answer(3, 41, 20, 20);
    EXPECT_EQ(list->table->contentOffset().y(), 0) << "another answer begins at its top";
}

TEST_P(Forms, AToastStandsAboveTheTabsToWhichOneGoesBack)
{
    const auto stack = make<NavigationController>(make<BaseViewController>());
    const Image icon = Image::named("home");
    const std::vector<Tab> all{{stack, "首页", icon, icon}, {make<BaseViewController>(), "服务", icon, icon}};
    window->setRootViewController(make<TabBarController>(all));
    const auto form = make<BaseViewController>();
    stack->push(form, false);
    person.look();
    makeToastOnKeyWindow("绑定完成");
    stack->pop();
    const View *toast = person.find("绑定完成");
    ASSERT_TRUE(toast);
    const qreal tabsTop = GetParam().height() - TabBarController::barHeight;
    EXPECT_TRUE(person.waitUntil([&] { return Person::middleOf(*toast).y() < tabsTop; }));
    look("toast");
}

TEST_P(Forms, AToastCoversNoPartOfAButton)
{
    const auto form = make<BaseViewController>();
    navigation->push(form, false);
    const View &page = *form->view();
    const auto button = form->add<Button>(QRectF(20, page.height() - 80, page.width() - 40, 44), "确定");
    form->makeToast("请选择照片");
    const View &toast = *person.find("请选择照片")->superview();
    EXPECT_LE(toast.bottom(), button->top());
}

TEST_P(Forms, WhoeverSubmitsHearsHowItEnded)
{
    struct Case
    {
        Reply<Nothing> reply;
        QString here, elsewhere;
        bool staysUntilRead = false;
    };
    const Case cases[] = {{{.codeIndex = 0, .message = "已成功缴费"}, "已成功缴费", "缴费：已成功缴费"},
                          {{.codeIndex = 0}, {}, "缴费：已提交，请查看结果"},
                          {{.message = "验证码错误"}, "验证码错误", "缴费：验证码错误"},
                          {{.message = "可能已成功", .isUnknown = true}, "缴费：可能已成功", "缴费：可能已成功", true},
                          {{}, {}, {}}}; // he has signed out
    enum class Place { Here, Further, Back, OtherPage };
    for (auto [reply, here, elsewhere, staysUntilRead] : cases)
        for (const Place place : {Place::Here, Place::Further, Place::Back, Place::OtherPage}) {
            const auto form = make<BaseViewController>();
            navigation->push(form, false);
            reply.deed = "缴费";
            bool goesOn = false;
            const Answer<Nothing> answer = form->submitted([&] { goesOn = true; }, "提交中...", "%1");
            if (place == Place::Further)
                navigation->push(make<BaseViewController>(), false);
            else if (place == Place::Back)
                navigation->pop(false);
            else if (place == Place::OtherPage)
                form->view()->setHidden(true);
            answer(reply);
            EXPECT_EQ(goesOn, reply.ok() && place != Place::Back);

            const QString &told = place == Place::Here ? here : elsewhere;
            const auto context = told.toStdString() + " at place " + std::to_string(int(place));
            EXPECT_TRUE(told.isEmpty() || person.reads(told)) << context;
            EXPECT_TRUE(!told.isEmpty() || !(person.sees("缴费：") || person.sees("成功"))) << context;
            navigation->popToRoot(false);
            makeToastOnKeyWindow("下一个");
            EXPECT_EQ(person.sees("可能已成功"), staysUntilRead);
            if (staysUntilRead)
                person.tap("确定");
        }
}

TEST_P(Forms, TheBarRestsWhileAPageInsideAwaitsAnAnswer)
{
    const auto outer = make<BaseViewController>(), page = make<BaseViewController>();
    int taps = 0;
    outer->navigationItem().right = {barButton("筛选", [&] { ++taps; })};
    outer->addChild(page);
    outer->view()->addSubview(page->view());
    navigation->push(outer, false);
    const auto tap = [&] {
        person.look();
        person.tap(*outer->navigationItem().right.front());
        return taps;
    };
    EXPECT_EQ(tap(), 1);
    const Answer<Nothing> answer = page->awaited([] {});
    EXPECT_EQ(tap(), 1);
    answer({});
    EXPECT_EQ(tap(), 2);
}

TEST_P(Forms, AskForANewPasswordTwice)
{
    const auto old = make<FieldRow>("原密码", "请输入原密码", FieldKind::Password);
    const NewPasswordRows rows({}, old);
    const auto form = showForm();
    form->setSections({{.rows = {old, rows.password(), rows.repeat()}}});
    form->setSubmit(
        "确定", [] {}, passwordRule);
    struct Case
    {
        QString password, repeat, fault;
    };
    const Case cases[] = {{"", "", "请输入新密码"},
                          {"a b", "", "输入的密码中不能包含空格"},
                          {"12345678", "12345678", passwordRule},
                          {"Abc12345", "", "请确认密码"},
                          {"Abc12345", "abc12345", "两次输入的密码不一致"},
                          {"Abc12345", "Abc12345", ""}};
    for (const auto &[password, repeat, fault] : cases) {
        rows.password()->field()->setText(password);
        rows.repeat()->field()->setText(repeat);
        EXPECT_EQ(rows.fault(), fault);
    }
    person.look();
    person.tap(*rows.password()->field());
    person.press(Qt::Key_End);
    for (const QChar digit : QString("678901234"))
        person.type(digit);
    EXPECT_EQ(rows.text().size(), 16);
    EXPECT_TRUE(person.sees("密码最多16位"));
    EXPECT_FALSE(person.sees(rows.text()));
    person.tap(*rows.repeat()->accessoryView());
    EXPECT_TRUE(person.sees(rows.text()));
    look("password");
    person.tap(*rows.repeat()->accessoryView());
    EXPECT_FALSE(person.sees(rows.text()));
    person.tap(*rows.repeat()->field());
    person.tap(*rows.password()->field());
    person.type("x");
    EXPECT_EQ(rows.text(), "x") << "also a full one is written anew";
}

TEST_P(Forms, AskForAPlate)
{
    const PlateRows plate("苏A");
    showForm()->setSections({{.rows = plate.rows()}});
    person.look();
    EXPECT_EQ(plate.hphm(), "");
    EXPECT_EQ(plate.hpzl(), "02");
    look("plate");
    person.tap("请输入车牌号");
    for (const QChar character : QString("a1234567"))
        person.type(character);
    EXPECT_EQ(plate.hphm(), "苏A123456");
    person.tap("苏");
    person.tap("川");
    person.tap("号牌种类");
    person.tap("使馆汽车");
    person.wait(0.3);
    look("plate_chosen");
    EXPECT_EQ(plate.hphm(), "川A123456");
    EXPECT_EQ(plate.hpzl(), "03");
}

TEST_P(Forms, AskForAPhoto)
{
    const auto photo =
        make<PhotoRow>(PhotoTexts{.title = "发票照片",
                                  .hint = "仅限于jpg格式，大小1M以下，必须完整、清晰、可辨。如果上传照片不规范，"
                                          "可能会导致申请的业务退办。",
                                  .help = "jszzp"});
    const auto below = make<ValueRow>("发票代码", "132001");
    showForm()->setSections({{.rows = {photo, below}}});
    look("photo_none");
    const QPointF middle = photo->convertTo(*window, QPointF(GetParam().width() / 2.0, 120));
    person.tap(middle);
    EXPECT_TRUE(person.waitFor("请选择照片来源"));
    person.tap("取消");
    person.wait(0.3);

    QImage large(3000, 2000, QImage::Format_RGB32);
    large.fill(0x4d80e4);
    photo->setPhoto(large);
    look("photo");
    const QByteArray upload = photo->upload();
    EXPECT_EQ(QImage::fromData(upload, "JPEG").width(), 720);
    EXPECT_LE(upload.size(), 1024 * 1024);

    person.tap(middle);
    person.wait(0.3);
    person.tap(QPointF(GetParam().width() - 34, 50));
    EXPECT_TRUE(person.waitUntil([&] { return !photo->hasPhoto(); })) << "deleted in the viewer";
    EXPECT_TRUE(photo->upload().isEmpty());
}

/// Fines to choose from, and below them a vehicle.
class Records : public BaseViewController, public TableSource
{
public:
    std::shared_ptr<TableView> table;

    int numberOfRows(int) override { return 4; }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        if (path.row == 3) {
            const auto car = table->dequeue<CarTableViewCell>("car");
            car->setCar("苏A12345", "02", "逾期未检验,违法未处理");
            return car;
        }
        const auto cell = table->dequeue<LinesRow>("fine");
        cell->imageView()->setImage(Image::named(path.row == 0 ? "wfselect" : "unwfselect"));
        cell->setLines({{"当事人：", "王小明"},
                        {"决定书编号：", "3201001900000001"},
                        {"地点：", path.row == 1 ? address : "中山东路"},
                        {"缴款金额：", {{.text = "200", .color = qiroRedColor()}, {.text = "元"}}}});
        return cell;
    }

protected:
    void viewDidLoad() override
    {
        table = add<TableView>(view()->bounds());
        table->setSource(this);
    }
};

TEST_P(Forms, RecordsTakeTheHeightOfTheirLines)
{
    const auto records = make<Records>();
    navigation->push(records, false);
    look("records");
    const auto height = [&](int row) { return records->table->frameForRow({0, row}).height(); };
    EXPECT_GT(height(1), height(0) + 15);
    EXPECT_EQ(height(2), height(0));
    EXPECT_EQ(height(3), CarTableViewCell::rowHeight);
}

TEST_P(Forms, ChoicesComeBackToTheScreenThatAsked)
{
    int area = -1;
    navigation->push(make<ChoiceListController>(ChoiceList{.title = "选择区域",
                                                           .texts = {"玄武区", "江宁区", address},
                                                           .current = "江宁区",
                                                           .chosen = [&](int index) { area = index; },
                                                           .header = "选择区域"}),
                     false);
    look("choices");
    person.tap("玄武区");
    EXPECT_EQ(area, 0);
    EXPECT_EQ(&navigation->top(), screen.get());

    DateRange chosen;
    const DateRange june{QDate(2026, 6, 1), QDate(2026, 6, 30)};
    const auto open = [&](const DateRange &range) {
        navigation->push(make<DateRangeController>("投放日期", range, [&](const DateRange &dates) { chosen = dates; }),
                         false);
        person.look();
        look("dates");
        person.tap("确定");
    };
    open({june.last, june.first});
    EXPECT_TRUE(person.sees("开始时间不能大于结束时间"));
    EXPECT_FALSE(chosen.first.isValid());
    navigation->pop(false);
    open(june);
    EXPECT_EQ(chosen.last, june.last);
    EXPECT_EQ(&navigation->top(), screen.get());
}

TEST_P(Forms, EveryMonthWithDaysHasACalendar)
{
    const QList<QDate> days{{2026, 12, 30}, {2026, 12, 31}, {2027, 1, 2}, {2027, 12, 5}};
    const auto months = screen->add<CalendarMonths>(QPointF(), screen->view()->width(), days);
    QList<QDate> tapped;
    months->onTappedOnDate([&](const QDate &day, bool) { tapped << day; });
    look("months");
    EXPECT_EQ(months->subviews().size(), 3U) << "December comes twice";
    person.tap("31");
    person.tap("2");
    EXPECT_EQ(tapped, QList<QDate>({days[1], days[2]}));
    const auto *earlier = dynamic_cast<Control *>(person.find("31"));
    ASSERT_TRUE(earlier);
    EXPECT_FALSE(earlier->isSelected()) << "only one day is chosen";
}

class Fines : public BaseViewController, public AwaitsPayment
{
public:
    int asked = 0;
    void paymentEnded() override { ++asked; }
};

TEST_P(Forms, APaymentReturnsToTheFirstListThatWaitsForIt)
{
    const auto first = make<Fines>(), second = make<Fines>();
    const auto pay = [&](const std::vector<std::shared_ptr<ViewController>> &below) {
        const auto page = make<BaseViewController>();
        auto stack = below;
        stack.push_back(page);
        navigation->setViewControllers(stack);
        returnFromPayment(*page);
        return &navigation->top();
    };
    EXPECT_EQ(pay({screen, first, make<BaseViewController>(), second}), first.get());
    EXPECT_EQ(first->asked, 1);
    EXPECT_EQ(second->asked, 0);
    const auto progress = make<BaseViewController>();
    EXPECT_EQ(pay({screen, progress}), progress.get());
}

TEST_P(Forms, WebPagesSayThatTheyLoadOrCannot)
{
    bool isBack = false;
    WebView::standIn([&](const QUrl &url) {
        return isBack || url.path() == "/there" ? std::optional<QString>("<p>服务协议正文</p>") : std::nullopt;
    });
    navigation->push(make<WebPageController>("服务协议", QUrl("https://example.org/there")), false);
    EXPECT_TRUE(person.waitFor("服务协议正文"));
    EXPECT_FALSE(person.sees("加载中..."));
    navigation->push(make<WebPageController>("服务协议", QUrl("https://example.org/gone")), false);
    ASSERT_TRUE(person.waitFor("加载失败，点击重新加载"));
    isBack = true;
    person.tap("加载失败，点击重新加载");
    EXPECT_TRUE(person.waitFor("服务协议正文"));
    EXPECT_FALSE(person.sees("点击重新加载"));
    navigation->push(make<WebPageController>("考试场地详情", QUrl(), "<p>场地介绍</p>"), false);
    EXPECT_TRUE(person.waitFor("场地介绍"));
}

} // namespace
