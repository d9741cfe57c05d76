#include "ui/UICZLProgressViewRing.h"

#include "platform/Button.h"
#include "platform/Label.h"
#include "ui/Colors.h"

#include <QPainter>

namespace {

constexpr double points = 12;

void drawArc(QPainter &painter, const QRectF &ring, const QPen &pen, double share)
{
    constexpr int top = 90 * 16, circle = 360 * 16;
    painter.setPen(pen);
    painter.drawArc(ring, top, -int(share * circle));
}

} // namespace

UICZLProgressViewRing::UICZLProgressViewRing(const QRectF &frame, const QString &title, const QString &unit)
    : View(frame), unit_(unit), primary_(qiroBlueColor()), secondary_(lineColor())
{
    const qreal size = width() / 2.8, titleSize = qMax(12.0, width() / 10), middle = height() / 2;
    number_ = add<Label>(QRectF(ringWidth_, middle - size * 0.85, width() - 2 * ringWidth_, size * 1.2));
    QFont font = systemFont(size);
    font.setWeight(QFont::Light);
    number_->setFont(font);
    number_->setAlignment(Qt::AlignHCenter);
    number_->setTouchable(false);

    title_ = add<Button>(QRectF(width() * 0.18, middle + size * 0.35, width() * 0.64, titleSize * 2), title);
    title_->setFont(systemFont(titleSize));
    title_->setTitleColor(midBlackColor());
    title_->setTouchable(false);
    show(0);
}

void UICZLProgressViewRing::setProgress(double progress, double seconds, std::function<void()> done)
{
    const double from = progress_, to = qMin(progress, 1.0);
    movement_.run(
        *this, seconds, [=, this](double share) { show(from + (to - from) * share); }, std::move(done));
}

void UICZLProgressViewRing::show(double progress)
{
    progress_ = progress;
    number_->setTextColor(primary_);
    number_->setRuns({{.text = QString::number(points - points * progress, 'f', 0)},
                      {.text = unit_, .size = number_->font().pixelSize() / 3.5}});
    setNeedsDisplay();
}

void UICZLProgressViewRing::clear()
{
    movement_.stop();
    progress_ = 0;
    number_->setText("--");
    setNeedsDisplay();
}

void UICZLProgressViewRing::setPrimaryColor(const QColor &color)
{
    primary_ = color;
    show(progress_);
}

void UICZLProgressViewRing::setSecondaryColor(const QColor &color)
{
    secondary_ = color;
    setNeedsDisplay();
}

void UICZLProgressViewRing::setRingWidth(qreal width)
{
    ringWidth_ = width;
    setNeedsDisplay();
}

void UICZLProgressViewRing::onTitleTap(std::function<void()> action)
{
    title_->setTouchable(true);
    title_->onTap(std::move(action));
}

void UICZLProgressViewRing::draw(QPainter &painter)
{
    const qreal side = qMin(width(), height()) - ringWidth_;
    QRectF ring(0, 0, side, side);
    ring.moveCenter(bounds().center());
    drawArc(painter, ring, {secondary_, ringWidth_, Qt::SolidLine, Qt::FlatCap}, 1);
    if (progress_ > 0)
        drawArc(painter, ring, {primary_, ringWidth_, Qt::SolidLine, Qt::RoundCap}, progress_);
}
