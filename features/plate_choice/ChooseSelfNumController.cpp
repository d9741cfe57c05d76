#include "features/plate_choice/ChooseSelfNumController.h"

#include "features/plate_choice/ChoiceSteps.h"
#include "features/plate_choice/PlateKeypad.h"
#include "platform/ImageView.h"
#include "platform/NavigationController.h"
#include "platform/ScrollView.h"
#include "ui/Alert.h"
#include "ui/Colors.h"
#include "ui/FitHeight.h"
#include "ui/Markup.h"

namespace {
constexpr qreal side = 10, gap = 5;
} // namespace

ChooseSelfNumController::ChooseSelfNumController(NumberChoice choice) : chooseNumModel_(std::move(choice))
{
    setTitle("自编选号");
    navigationItem().right = {barButton("随机选号", [this] { chooseRandomNumber(*this, chooseNumModel_); })};
}

void ChooseSelfNumController::back()
{
    returnToChoiceMode(*this);
}

void ChooseSelfNumController::viewDidLoad()
{
    const auto scroller = add<ScrollView>(view()->bounds());
    scroller->setBackgroundColor(0xdfe4ea); // as behind any keyboard
    content_ = scroller->add<View>(view()->bounds());
    addKeys(addPlate(addNotices()));
    scroller->setContentSize(content_->bounds().size());
    showState();
    loadRawNumberData();
}

qreal ChooseSelfNumController::addNotices()
{
    const auto period = choicePeriod(content_->width(), chooseNumModel_->limits);
    period->setBackgroundColor(Qt::white);
    content_->addSubview(period);
    const auto notice = content_->add<Label>(QRectF(0, period->bottom(), content_->width(), 0),
                                             "温馨提示：所选号牌号码验证可选后，系统将自动确认号牌，用户即完成选号。");
    notice->setBackgroundColor(qiroBlueColor());
    notice->setTextColor(Qt::white);
    notice->setFont(systemFont(13));
    notice->setMaxLines(0);
    notice->setInsets({side, gap, side, gap});
    fitHeight(*notice);
    return notice->bottom();
}

qreal ChooseSelfNumController::addPlate(qreal top)
{
    constexpr qreal high = 130, line = 25, icon = 18, chancesWidth = 225;
    const QSizeF plate(130, 60);
    const auto area = content_->add<View>(QRectF(0, top, content_->width(), high));
    area->setBackgroundColor(0xf0f0f0);
    const auto centredLine = [&](qreal y) {
        const auto label = area->add<Label>(QRectF(0, y, area->width(), line));
        label->setFont(systemFont(15));
        label->setAlignment(Qt::AlignHCenter);
        return label;
    };
    lock_ = centredLine(gap);
    area->add<ImageView>(QRectF((area->width() - chancesWidth) / 2 - icon, gap + (line - icon) / 2, icon, icon),
                         Image::named("warning"));
    const QRectF middle({(area->width() - plate.width()) / 2, (high - plate.height()) / 2}, plate);
    area->add<ImageView>(middle, Image::named("cbx_blue"));
    carNum_ = area->add<Label>(middle);
    carNum_->setFont(systemFont(24));
    carNum_->setTextColor(Qt::white);
    carNum_->setAlignment(Qt::AlignHCenter);
    tip_ = centredLine(middle.bottom() + gap);
    return area->bottom();
}

void ChooseSelfNumController::addKeys(qreal top)
{
    constexpr qreal buttonHigh = 36, leastKeys = 6 * 30 + 5 * gap;
    const qreal wide = content_->width() - 2 * side;
    const qreal high = qMax(leastKeys, content_->height() - top - 3 * gap - buttonHigh - side);
    keypad_ = content_->add<PlateKeypad>(
        QRectF(side, top + gap, wide, high), [this](const QString &character) { setNumbers(numbers_ + character); },
        [this] { setNumbers(numbers_.chopped(1)); });

    const qreal below = keypad_->bottom() + gap, half = (wide - side) / 2;
    clear_ = keypadButton({side, below, half, buttonHigh}, "jianpan_big", "清除", [this] { setNumbers({}); });
    check_ =
        keypadButton({2 * side + half, below, half, buttonHigh}, "jianpan_big", "验证并确认", [this] { checkClick(); });
    content_->addSubview(clear_);
    content_->addSubview(check_);
    content_->setHeight(check_->bottom() + side);
}

void ChooseSelfNumController::loadRawNumberData()
{
    const auto answered = [this](const Reply<QString> &reply) {
        content_->setHidden(!reply.ok()); // without the patterns no key does anything
        if (!reply.ok()) {
            makeToast(reply.message);
            return showFailedLoad(*view(), whileOpen([this] { loadRawNumberData(); }));
        }
        hideBlankView(*view());
        rawHDList_ = reply.data.split(';');
        showCheckButtonTimer();
    };
    ChooseCarNumManager::shared().getChooseSelfNum(chooseNumModel_->office, numbers_, awaited(answered));
}

void ChooseSelfNumController::setNumbers(const QString &numbers)
{
    numbers_ = numbers;
    showState();
}

void ChooseSelfNumController::showState()
{
    const bool isComplete = numbers_.size() == plateLength;
    const int chances = chooseNumModel_->limits.validCount;
    carNum_->setText(numbers_);
    tip_->setText(isComplete ? "请验证号牌号码是否可预选" : "请输入您要选择的号牌号码");
    lock_->setRuns(textRuns("您的自编预选号牌机会还有<font color=red>%d</font>次", {QString::number(chances)}));

    keypad_->setEnabledKeys(isLocked_ ? QString() : getNumbersBy(rawHDList_, numbers_));
    const bool canDelete = !isLocked_ && !numbers_.isEmpty();
    keypad_->setDeleteEnabled(canDelete);
    clear_->setEnabled(canDelete);
    const int wait = nextTry_.secondsLeft();
    check_->setEnabled(!isLocked_ && isComplete && wait == 0 && chances > 0);
    check_->setTitle(wait > 0 ? QString("验证并确认(%1s)").arg(wait, 2, 10, QChar('0')) : QString("验证并确认"));
}

void ChooseSelfNumController::showCheckButtonTimer()
{
    nextTry_ = Deadline(qMax(0, chooseNumModel_->limits.xhMinNum));
    countdown_ = Timer::every(1, [this] {
        if (nextTry_.secondsLeft() == 0)
            countdown_.stop();
        showState();
    });
    showState();
}

void ChooseSelfNumController::checkClick()
{
    const auto answered = [this](const Reply<AppvehxhCheckHphmResultData> &reply) {
        isLocked_ = isValid(reply.data.errorinfo) && reply.data.validCount <= 0;
        showCheckButtonTimer();
        if (isValid(reply.message))
            showAlert({.text = reply.message});
    };
    const auto checked = [choice = chooseNumModel_,
                          answered = Answer<AppvehxhCheckHphmResultData>(submitted(answered, "验证中...")),
                          succeeded = endOfChoice(*this, chooseNumModel_)](Reply<AppvehxhCheckHphmResultData> reply) {
        if (reply.ok() && isValid(reply.data.errorinfo)) { // a refusal
            if (reply.data.validCount >= 0)
                choice->limits.validCount = reply.data.validCount;
            reply.codeIndex = ResultCodeList::NotFound;
            reply.message = reply.data.errorinfo;
        }
        answered(reply.ok() ? Reply<AppvehxhCheckHphmResultData>() : reply); // a success is announced once, below
        if (reply.ok())
            succeeded(reply.data.two);
    };
    ChooseCarNumManager::shared().confirmChooseSelfNum(chooseNumModel_->office, numbers_, checked);
}
