#include "platform/Animation.h"
#include "platform/Label.h"
#include "platform/NavigationController.h"
#include "platform/Screen.h"
#include "platform/Window.h"
#include "tests/support/Person.h"
#include "tests/support/Phones.h"
#include "ui/BaseViewController.h"
#include "ui/Buttons.h"
#include "ui/CustomSegmentView.h"
#include "ui/PasswordStrengthMeter.h"
#include "ui/PhoneCodeRow.h"
#include "ui/PictureCodeRow.h"
#include "ui/PieChartView.h"
#include "ui/RadioButtons.h"
#include "ui/RatingBar.h"
#include "ui/SubmittedHeader.h"
#include "ui/TagList.h"
#include "ui/UIAccessoryLabel.h"
#include "ui/UICZLProgressViewRing.h"
#include "ui/XHImageViewer.h"

namespace {

class Pieces : public testing::TestWithParam<QSize>
{
protected:
    Pieces()
    {
        page->setTitle("陈列");
        window->setRootViewController(make<NavigationController>(page));
        window->makeKeyAndVisible();
        person.waitFor("陈列");
        page->view()->setBackgroundColor(0xf3f3f3);
    }
    ~Pieces() override
    {
        setTimerSpeed(1);
        setAnimationsEnabled(false);
        window->hide();
    }

    template<class Kind, class... Arguments>
    std::shared_ptr<Kind> show(Arguments &&...arguments)
    {
        return page->view()->add<Kind>(std::forward<Arguments>(arguments)...);
    }
    void look(const QString &name) const { person.look(QString("pieces_%1_%2").arg(name).arg(GetParam().width())); }
    qreal wide() const { return page->view()->width(); }

    const Person person{GetParam()};
    const std::shared_ptr<BaseViewController> page = make<BaseViewController>();
    const std::shared_ptr<Window> window = make<Window>();
};

INSTANTIATE_TEST_SUITE_P(Phones, Pieces, everyPhone, nameOfPhone);

TEST_P(Pieces, HoldTextsOfEveryLength)
{
    const QString plate = "苏A12345", sentence = "由于数据传输延迟等原因，您通过其他渠道处理的违法记分不能及时累计";
    const std::pair<const char *, QString> cases[] = {
        {"short", plate}, {"empty", ""}, {"long", sentence}, {"huge", sentence.repeated(200)}};
    for (const auto &[name, text] : cases) {
        View &view = *page->view();
        view.removeAllSubviews();
        view.addSubview(blueButton({10, 10, wide() - 20, 40}, text));
        view.addSubview(underlinedButton({10, 55, wide() - 20, 30}, text));
        view.addSubview(imageLabel({10, 90, wide() - 20, 30}, Image::named("registe_driver_normal"), text));
        view.addSubview(verticalButton({10, 125, 120, 60}, text, Image::named("icon_visit")));
        for (qreal left = 140; const char *kind : {"01", "02"}) {
            view.addSubview(plateLabel({left, 130, 85, 40}, text, kind));
            left += 90;
        }
        const auto value = show<UIAccessoryLabel>(QRectF(100, 190, wide() - 110, 30));
        value->setText(text);
        value->setAccessoryImage(Image::named("icon_right"));
        show<RadioButtons>(QRectF(10, 225, 210, 44), QStringList{text, "补领"});
        show<CustomSegmentView>(QRectF(0, 275, wide(), 44), QStringList{text, "机动车申请"});
        show<CustomSegmentView>(QRectF(0, 325, wide(), 40), QStringList{text, "未处理", text, "已处理未缴款"}, 1,
                                SegmentLook{.color = 0x333333,
                                            .chosenColor = 0x333333,
                                            .fontSize = 14,
                                            .boldChosen = true,
                                            .dividers = false,
                                            .equalWidths = false});
        show<TagList>(QRectF(wide() - 90, 375, 60, 21))->setTags({text}, 0x71c50e);
        show<TagList>(QRectF(110, 405, wide() - 140, 21))->setTags({"逾期", text, "违法未处理", text}, 0xef5350);
        show<UICZLProgressViewRing>(QRectF(10, 370, 90, 90), text, text.left(8));
        look(name);
    }
}

TEST_P(Pieces, SubmittedHeaderLeadsToTheProgress)
{
    int shown = 0;
    show<SubmittedHeader>(wide(), [&] { ++shown; });
    look("submitted");
    person.tap("申请已提交成功");
    EXPECT_EQ(shown, 0);
    person.tap("查看业务办理进度");
    EXPECT_EQ(shown, 1);
    const auto booked = show<SubmittedHeader>(wide(), "预约考试成功", "请按时参加考试,祝您考试顺利");
    booked->setFrame(booked->frame().translated(0, 140));
    const auto applied = show<SubmittedHeader>(wide(), "小型汽车科目二场地驾驶技能考试申请已提交");
    applied->setFrame(applied->frame().translated(0, 280));
    look("done");
}

TEST_P(Pieces, ChoicesReportEveryTap)
{
    QStringList taps;
    const auto report = [&](int index) { taps << QString::number(index); };
    const auto segments = show<CustomSegmentView>(QRectF(0, 0, wide(), 44), QStringList{"本地违法", "异地违法"});
    segments->onSelect(report);
    const auto radio = show<RadioButtons>(QRectF(10, 50, 210, 44), QStringList{"换领", "补领"});
    radio->onChoose(report);
    look("choices_new");
    for (const char *title : {"异地违法", "异地违法", "本地违法", "补领", "补领"})
        person.tap(title);
    look("choices");
    EXPECT_EQ(taps, QStringList({"1", "1", "0", "1", "1"}));
    EXPECT_EQ(segments->chosen(), 0);
    EXPECT_EQ(radio->chosen(), 1);
}

TEST_P(Pieces, StarsFollowTheFinger)
{
    const auto bar = show<RatingBar>(QRectF(20, 20, 210, 30));
    QList<int> reported;
    bar->onRate([&](int stars) { reported << stars; });
    const auto at = [&](qreal x) { return bar->convertTo(*window, QPointF(x, 15)); };
    person.tap(at(4.5 * 30));
    look("stars");
    person.tap(at(10));
    person.tap(at(6.9 * 30));
    EXPECT_EQ(reported, QList<int>({4, 0, 5}));
    person.drag(at(45), at(105));
    EXPECT_EQ(bar->stars(), 3);
    person.drag(at(200), at(200) + QPointF(0, 100));
    EXPECT_EQ(bar->stars(), 3) << "a drag down belongs to the list";
}

TEST_P(Pieces, TheRingAlwaysSaysThatItIsThere)
{
    setAnimationsEnabled(true);
    const auto ring = show<UICZLProgressViewRing>(QRectF(90, 30, 140, 140), "累计记分", "分");
    int details = 0;
    ring->onTitleTap([&] { ++details; });
    EXPECT_TRUE(person.sees("12分"));
    int arrivals = 0;
    const auto arrived = [&] { ++arrivals; };
    ring->setProgress(0.25, 0.2, arrived);
    EXPECT_TRUE(person.waitUntil([&] { return arrivals == 1; }));
    look("ring");
    EXPECT_TRUE(person.sees("9分"));
    ring->setProgress(0.25, 0.1, arrived);
    EXPECT_TRUE(person.waitUntil([&] { return arrivals == 2; }));
    ring->setProgress(0.25, 0, arrived);
    EXPECT_TRUE(person.waitUntil([&] { return arrivals == 3; }));
    // The later call wins, also over what the earlier one wanted to do afterwards.
    ring->setProgress(0.1, 0.1, arrived);
    ring->setProgress(7, 0.1);
    EXPECT_TRUE(person.waitFor("0分"));
    person.tap("累计记分");
    EXPECT_EQ(details, 1);
    person.wait(0.1);
    EXPECT_EQ(arrivals, 3);
}

TEST_P(Pieces, ThePieTurnsToASliceAndNamesItByItsPlaceInTheList)
{
    setAnimationsEnabled(true);
    const auto pie = show<PieChartView>(QRectF((wide() - 210) / 2, 50, 210, 210));
    const auto total = pie->centerView()->add<Label>(QRectF(0, 32, 105, 40), "共违法6次");
    total->setAlignment(Qt::AlignHCenter);
    std::vector<std::pair<int, int>> selected;
    pie->onSelectedFinish([&](int index, double share) { selected.emplace_back(index, qRound(share * 100)); });
    const auto settles = [&](int index, int percent) {
        const bool settled = person.waitUntil([&] { return !selected.empty(); });
        const auto all = std::exchange(selected, {});
        return settled && all == std::vector{std::pair(index, percent)};
    };
    look("pie_new");
    const std::vector<PieSlice> slices{
        {100, 0x194f8d}, {0, 0x045ca3}, {500, 0x1e7ecc}, {200, 0x74b9f3}, {200, 0xff9999}};
    pie->resumeData(slices);
    person.wait(0.4);
    look("pie_opening");
    EXPECT_TRUE(settles(2, 50));
    look("pie");

    // The largest fills the lower half; clockwise from the left follow the rest.
    const auto at = [&](qreal x, qreal y) { return pie->convertTo(*window, QPointF(105 + x, 105 + y)); };
    person.tap(at(-70, -40));
    EXPECT_TRUE(settles(3, 20));
    look("pie_turned");
    person.tap(at(0, 0));
    person.drag(at(0, 80), at(80, 0), 0.5);
    EXPECT_TRUE(person.waitUntil([&] { return !selected.empty(); }));
    selected.clear();

    pie->resumeData({{0, Qt::red}, {0, Qt::green}});
    person.drag(at(0, 80), at(80, 0));
    person.tap(at(-70, -40));
    person.wait(0.5);
    look("pie_zero");
    EXPECT_TRUE(selected.empty());
    pie->resumeData({{-5, Qt::red}, {1, 0x8eb32c}});
    EXPECT_TRUE(settles(1, 100));
    look("pie_one");
    EXPECT_TRUE(person.sees("共违法6次"));
}

TEST_P(Pieces, ACodeCanBeAskedForAgainAfterItsCountdown)
{
    const auto row = show<PhoneCodeRow>();
    row->setFrame({0, 10, wide(), 50});
    row->setBackgroundColor(Qt::white);
    const auto other = show<IdentifyingCodeView>(QRectF(wide() - 215, 80, 200, 44));
    std::vector<Answer<Nothing>> asked;
    const auto request = [&](Answer<Nothing> answer) { asked.push_back(std::move(answer)); };
    const auto send = [&](PhoneCodeButton &button, CodeToasts toasts) {
        button.onTap([&, toasts] { button.send(*page, request, toasts); });
    };
    send(*row->button(), CodeToasts::Outcome);
    send(*other->button(), CodeToasts::RefusalsOnly);
    look("code_ready");

    person.tap(*row->button());
    EXPECT_TRUE(person.sees("获取中..."));
    asked.back()({.codeIndex = 1, .message = "手机号码有误"});
    EXPECT_TRUE(person.sees("手机号码有误"));
    EXPECT_TRUE(row->button()->isEnabled());

    setTimerSpeed(40);
    person.tap(*row->button());
    asked.back()({.codeIndex = 0, .message = "已发送"});
    EXPECT_TRUE(person.sees("重新发送(59s)"));
    EXPECT_TRUE(person.sees("已发送"));
    look("code_waiting");
    person.tap(*row->button());
    EXPECT_EQ(asked.size(), 2U);
    QThread::msleep(500);
    person.wait(0.1);
    EXPECT_FALSE(person.sees("重新发送(5")) << "it goes on while the phone sleeps";
    EXPECT_TRUE(person.waitFor("重新发送(0"));
    EXPECT_TRUE(person.waitUntil([&] { return row->button()->isEnabled(); }));
    EXPECT_EQ(row->button()->title(), "获取验证码");

    person.tap(*other->button());
    asked.back()({.codeIndex = 0, .message = "不必说"});
    EXPECT_FALSE(person.sees("不必说"));
    EXPECT_FALSE(other->button()->isEnabled());
    EXPECT_TRUE(row->button()->isEnabled()) << "each counts by itself";
}

TEST_P(Pieces, CodeFieldsTakeWhatACodeCanBe)
{
    const auto row = show<PhoneCodeRow>();
    row->setFrame({0, 10, wide(), 50});
    const auto strict = show<PhoneCodeRow>("输入手机验证码", true);
    strict->setFrame({0, 80, wide(), 50});
    look("code_empty");
    person.tap(*row->field());
    for (const QChar digit : QString("1234567"))
        person.type(digit);
    EXPECT_EQ(row->field()->text(), "123456");
    person.tap(*strict->field());
    for (const QChar digit : QString("1a23"))
        person.type(digit);
    person.type("4567");
    EXPECT_EQ(strict->text(), "123") << "neither letters nor more than six";
    person.type("456");
    look("code_typed");
    EXPECT_EQ(strict->text(), "123456");
}

TEST_P(Pieces, OnlyTheLatestPictureCodeShows)
{
    std::vector<Answer<Picture>> asked;
    const auto fetch = [&](Answer<Picture> answer) { asked.push_back(std::move(answer)); };
    const auto row = make<PictureCodeRow>(fetch);
    row->setFrame({0, 10, wide(), 50});
    row->setBackgroundColor(Qt::white);
    EXPECT_TRUE(asked.empty());
    page->view()->addSubview(row);
    const auto withIcon = show<PictureCodeRow>(fetch, "请输入验证码", "login_password");
    withIcon->setFrame({0, 70, wide(), 50});
    withIcon->setBackgroundColor(Qt::white);
    look("picture_code_empty");
    ASSERT_EQ(asked.size(), 2U);

    for (const auto &each : {row, withIcon}) {
        person.tap(*each->field());
        for (const QChar character : QString("aB3dE"))
            person.type(character);
        EXPECT_EQ(each->field()->text(), "aB3d");
    }

    const QPointF picture(wide() * 275 / 320, 10 + 25 + 64);
    person.tap(picture);
    ASSERT_EQ(asked.size(), 3U);
    const auto answer = [&](std::size_t request, const QColor &color) {
        QImage image(70, 34, QImage::Format_RGB32);
        image.fill(color);
        asked[request]({.data = {{}, image}, .codeIndex = 0});
    };
    const auto shown = [&] { return person.look().pixelColor(picture.toPoint()); };
    answer(2, Qt::green);
    answer(0, Qt::red);
    EXPECT_EQ(shown(), QColor(Qt::green));
    row->renew();
    asked.back()({.codeIndex = 88});
    EXPECT_EQ(shown(), QColor(Qt::green));
    look("picture_code");
}

TEST_P(Pieces, TheMeterLightsAsFarAsThePasswordGets)
{
    const QString passwords[] = {"", "abcdef", "abc123", "Abcdefgh123!"};
    for (int lit = 0; const QString &password : passwords) {
        const auto meter = show<PasswordStrengthMeter>(QRectF(20, 20 + lit * 40, 64, 30));
        meter->setPassword(password);
        const auto labels = meter->subviews();
        EXPECT_EQ(
            std::ranges::count(labels, QColor(0xc9c9c9), [](const auto &label) { return label->backgroundColor(); }),
            3 - lit)
            << password.toStdString();
        ++lit;
    }
    look("meter");
}

TEST_P(Pieces, PicturesFillTheScreenAndReturn)
{
    setAnimationsEnabled(true);
    std::vector<FullScreenPicture> pictures;
    for (const char *name : {"news_banner", "guide_1", "icon_01"}) {
        const QRectF place(20 + qreal(pictures.size()) * 90, 300, 80, 60);
        pictures.push_back({.source = show<ImageView>(place, Image::named(name)), .url = {}});
        pictures.back().source->setContentMode(ContentMode::AspectFill);
        pictures.back().source->setClipsToBounds(true);
    }
    const auto closed = [&] { return person.waitUntil([] { return Screen::main().windows().size() == 1; }); };
    const QPointF middle(GetParam().width() / 2.0, GetParam().height() / 2.0), aside(GetParam().width() / 3.0, 0);

    showPictures(pictures, 1);
    person.wait(0.12);
    look("viewer_opening");
    person.wait(0.3);
    look("viewer");
    person.drag(middle - aside, middle + aside);
    person.wait(0.7);
    look("viewer_swiped");
    person.tap(middle);
    person.tap(middle);
    person.wait(0.4);
    look("viewer_near");
    EXPECT_FALSE(Screen::main().windows().size() == 1) << "two taps bring it nearer";
    person.tap(middle);
    EXPECT_TRUE(closed());

    int deleted = 0;
    const auto photo = [&] { showPictures({pictures[0]}, 0, [&] { ++deleted; }); };
    photo();
    person.wait(0.3);
    look("viewer_delete");
    person.drag(middle, middle + QPointF(0, 150));
    EXPECT_TRUE(closed());
    photo();
    person.press(Qt::Key_Escape);
    EXPECT_TRUE(closed());
    EXPECT_EQ(deleted, 0);
    photo();
    person.tap(QPointF(GetParam().width() - 34, 50));
    EXPECT_TRUE(person.waitUntil([&] { return deleted == 1; }));
    EXPECT_TRUE(closed());
    look("viewer_gone");

    showPictures({{.source = nullptr, .url = "no address"}});
    EXPECT_TRUE(person.waitFor("图片加载失败"));
    person.press(Qt::Key_Escape);
    EXPECT_TRUE(closed());
    showPictures({});
    EXPECT_TRUE(closed());
}

} // namespace
