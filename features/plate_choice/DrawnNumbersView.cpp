#include "features/plate_choice/DrawnNumbersView.h"

#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/ScrollView.h"
#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/Markup.h"

namespace {

constexpr qreal side = 10, clockLeft = 20, clockTop = 11, clockSide = 25, areaTop = 46, leastArea = 100,
                buttonHigh = 44, below = 8;

} // namespace

DrawnNumbersView::DrawnNumbersView(qreal width, std::function<void(const QString &)> confirm) : View({0, 0, width, 0})
{
    // Its upper corners and its heading keep their shape, however high the panel gets.
    ground_ = add<ImageView>(QRectF(), Image(Image::named("slide_bg").pixels()).stretchable({20, areaTop, 20, below}));
    add<ImageView>(QRectF(clockLeft, clockTop, clockSide, clockSide), Image::named("clock"));
    const qreal textLeft = clockLeft + clockSide + side;
    time_ = add<Label>(QRectF(textLeft, clockTop, width - textLeft, clockSide));
    time_->setFont(systemFont(15));
    area_ = add<ScrollView>();
    confirm_ = blueButton({side, 0, width - 2 * side, buttonHigh}, "确认选号",
                          [this, confirm = std::move(confirm)] { confirm(picked_); });
    addSubview(confirm_);
    setNumbers({}, 0);
}

void DrawnNumbersView::setNumbers(const QStringList &numbers, qreal mostHeight)
{
    constexpr int columns = 3;
    constexpr qreal high = 40, gap = 5;
    const qreal wide = (width() - (columns + 1) * side) / columns;
    area_->removeAllSubviews();
    numbers_.clear();
    qreal end = 0;
    for (const QString &number : numbers) {
        const int place = int(numbers_.size());
        const QRectF frame(side + place % columns * (wide + side), gap + place / columns * (high + gap), wide, high);
        const auto button = area_->add<Button>(frame, number);
        button->setFont(systemFont(16));
        button->setTitleColor(Qt::black);
        button->setTitleColor(Qt::white, ControlState::Selected);
        button->setTitleColor(qiroGrayColor(), ControlState::Disabled);
        button->setBackgroundImage(Image::named("chepai"));
        button->setBackgroundImage(Image::named("blue"), ControlState::Selected);
        button->onTap([this, button = button.get()] { pick(button); });
        numbers_.push_back(button);
        end = frame.bottom() + gap;
    }
    const qreal others = areaTop + buttonHigh + 2 * below;
    area_->setFrame({0, areaTop, width(), qMax(leastArea, qMin(end, mostHeight - others))});
    area_->setContentSize({width(), end});
    area_->setContentOffset({});
    confirm_->setTop(area_->bottom() + below);
    setHeight(confirm_->bottom() + below);
    ground_->setFrame(bounds());
    pick(nullptr);
}

void DrawnNumbersView::pick(const Button *number)
{
    for (const auto &button : numbers_)
        button->setSelected(button.get() == number);
    picked_ = number ? number->title() : QString();
    confirm_->setEnabled(number);
}

void DrawnNumbersView::setSecondsLeft(int seconds)
{
    time_->setRuns(textRuns("距离确认号牌还剩<font color=red>%d</font>秒", {QString::number(seconds)}));
}

void DrawnNumbersView::expire()
{
    pick(nullptr);
    for (const auto &button : numbers_)
        button->setEnabled(false);
}
