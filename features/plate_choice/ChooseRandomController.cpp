#include "features/plate_choice/ChooseRandomController.h"

#include "features/plate_choice/ChoiceSteps.h"
#include "features/plate_choice/DrawnNumbersView.h"
#include "platform/Animation.h"
#include "platform/ImageView.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/Colors.h"
#include "ui/Text.h"

namespace {

constexpr qreal optionsHigh = 40, pictureHigh = 116, chancesHigh = 38;

int secondsToConfirm(const ChoiceLimits &limits)
{
    constexpr int usual = 180;
    return limits.tempTime > 0 ? limits.tempTime : usual;
}

} // namespace

ChooseRandomController::ChooseRandomController(NumberChoice choice) : chooseNumModel_(std::move(choice))
{
    setTitle("随机选号");
    navigationItem().right = {barButton("自编选号", [this] { chooseOwnNumber(*this, chooseNumModel_); })};
}

void ChooseRandomController::back()
{
    returnToChoiceMode(*this);
}

void ChooseRandomController::viewDidLoad()
{
    view()->setBackgroundColor(0xf0f0f0);
    view()->setClipsToBounds(true);
    const auto period = choicePeriod(view()->width(), chooseNumModel_->limits);
    view()->addSubview(period);
    add<View>(QRectF(0, period->bottom(), view()->width(), 0.5))->setBackgroundColor(lineColor());
    addOptions(period->bottom());
    addShaker();
    slide_ = add<DrawnNumbersView>(view()->width(), [this](const QString &hphm) { confirmClick(hphm); });
    slide_->setTop(view()->height());
    shaker_->setTop(shakerTop());
    // Those of a draw before the user went elsewhere are still his to confirm, also when they are yet to come.
    held().onTick = whileOpen([this] { showTime(); });
    held().onDraw = whileOpen([this](const QString &message) { drawn(message); });
    showNumbers();
    if (held().isDrawing())
        startWaiting();
}

void ChooseRandomController::viewDidAppear(bool)
{
    isShown_ = true;
    if (!sounds_)
        sounds_ = std::make_unique<Sounds>();
}

void ChooseRandomController::viewWillDisappear(bool)
{
    isShown_ = false;
}

void ChooseRandomController::addOptions(qreal top)
{
    constexpr qreal side = 15;
    noFour_ = add<Button>(QRectF(side, top, 200, optionsHigh), "号牌号码中不包含4");
    noFour_->setFont(systemFont(15));
    noFour_->setTitleColor(darkBlackColor());
    noFour_->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    noFour_->setImage(Image::named("icon_choose_before"));
    noFour_->setImage(Image::named("icon_choose"), ControlState::Selected);
    noFour_->setImagePlace(ImagePlace::Left, 10);
    noFour_->setSelected(chooseNumModel_->excludeFour == 1);
    noFour_->onTap([this] {
        noFour_->setSelected(!noFour_->isSelected());
        chooseNumModel_->excludeFour = noFour_->isSelected();
    });
    const auto help = add<Button>(QRectF(view()->width() - optionsHigh - side / 2, top, optionsHigh, optionsHigh), "",
                                  [this] { showHelp(); });
    help->setImage(Image::named("register_help"));
}

void ChooseRandomController::addShaker()
{
    constexpr qreal pictureWide = 118, badge = 30;
    const qreal wide = view()->width();
    shaker_ = add<View>(QRectF(0, 0, wide, pictureHigh + chancesHigh));
    yaohao_ =
        shaker_->add<ImageView>(QRectF((wide - pictureWide) / 2, 0, pictureWide, pictureHigh), Image::named("yaohao"));
    const qreal top = pictureHigh + (chancesHigh - badge) / 2, half = (wide - badge) / 2;
    const auto text = [&](qreal left, const QString &words, Qt::Alignment alignment) {
        const auto label = shaker_->add<Label>(QRectF(left, top, half - 5, badge), words);
        label->setFont(systemFont(15));
        label->setAlignment(alignment);
    };
    text(0, "您还剩余", Qt::AlignRight);
    text(half + badge + 5, "次摇号机会", Qt::AlignLeft);
    chances_ = shaker_->add<Button>(QRectF(half, top, badge, badge));
    chances_->setBackgroundImage(Image::named("bg_round"));
    chances_->setFont(systemFont(15));
    chances_->setTouchable(false);
}

void ChooseRandomController::showHelp() const
{
    const ChoiceLimits &limits = chooseNumModel_->limits;
    showAlert({.text = QString("摇一摇手机，系统会为您随机选取%1个号牌号牌，请在%2秒内确认是否选择并【确认选号】。"
                               "若不满意随机号牌，可重新摇一摇，再次进行随机选号。")
                           .arg(validOr(limits.sjhpgs, "几"))
                           .arg(secondsToConfirm(limits))});
}

void ChooseRandomController::shaken()
{
    if (held().awaitsDecision())
        return; // another draw would give up the number that is being confirmed
    if (sounds_)
        sounds_->shake.play();
    if (!isAnimation_ && !held().isDrawing())
        startLayer();
}

void ChooseRandomController::startLayer()
{
    constexpr double seconds = 2, swings = 2, widest = 28.6;
    isAnimation_ = true;
    hideSlideView();
    shaking_.run(
        *yaohao_, seconds, [this](double share) { yaohao_->setRotation(widest * std::sin(share * swings * 2 * M_PI)); },
        whileOpen([this] { animationDidStop(); }));
}

void ChooseRandomController::animationDidStop()
{
    isAnimation_ = false;
    if (isShown_ && held().chances() > 0) {
        startWaiting();
        return held().draw(chooseNumModel_->excludeFour, secondsToConfirm(chooseNumModel_->limits));
    }
    if (isShown_)
        showAlert({.text = noDrawsLeft});
    showSlideView();
}

void ChooseRandomController::drawn(const QString &message)
{
    endWaiting();
    if (sounds_)
        sounds_->match.play();
    makeToast(message);
    showNumbers();
}

void ChooseRandomController::showNumbers()
{
    chances_->setTitle(QString::number(held().chances()));
    if (held().numbers().isEmpty())
        return;
    slide_->setNumbers(held().numbers(), roomForNumbers());
    showTime();
    slide_->setTop(view()->height());
    showSlideView();
}

void ChooseRandomController::showTime()
{
    slide_->setSecondsLeft(held().secondsLeft());
    if (held().numbers().isEmpty())
        slide_->expire();
}

void ChooseRandomController::confirmClick(const QString &hphm)
{
    const auto confirmed = [&held = held(), answered = Answer<AppvehxhLockrandhphmResultData>(submitted([] {})),
                            succeeded = endOfChoice(*this, chooseNumModel_)](const auto &reply) {
        held.endDecision();
        answered(reply.ok() ? Reply<AppvehxhLockrandhphmResultData>() : reply); // a success is announced once, below
        if (reply.ok())
            succeeded(reply.data.two);
    };
    held().beginDecision();
    ChooseCarNumManager::shared().lockNewRandomNum(chooseNumModel_->office, hphm, confirmed);
}

/// Also brings the numbers of the last draw back, while there is time to confirm one.
void ChooseRandomController::showSlideView()
{
    if (held().numbers().isEmpty())
        return;
    const qreal top = view()->height() - slide_->height();
    slide(top, qMin(shakerTop(), top - shaker_->height()));
}

void ChooseRandomController::hideSlideView()
{
    slide(view()->height(), shakerTop());
}

void ChooseRandomController::slide(qreal panelTop, qreal shakerTop)
{
    animate(0.5, [=, this] {
        slide_->setTop(panelTop);
        shaker_->setTop(shakerTop);
    });
}

qreal ChooseRandomController::shakerTop() const
{
    constexpr qreal mostRoom = 80;
    return noFour_->bottom() + qMin(mostRoom, roomForNumbers() / 2);
}

qreal ChooseRandomController::roomForNumbers() const
{
    return slide_->superview()->height() - noFour_->bottom() - shaker_->height();
}
