#include "ui/PieChartView.h"

#include <QLineF>
#include <QPainter>
#include <QtMath>

#include <cmath>

namespace {

constexpr double drawSeconds = 0.8, turnSeconds = 0.4;
constexpr qreal stepOut = 5; // by which the slice at the bottom stands out from the others
const QColor neutral = 0xdfe3e8;

} // namespace

PieChartView::PieChartView(const QRectF &frame) : Control(frame)
{
    const QSizeF half = bounds().size() / 2;
    center_ = add<View>(QRectF({half.width() / 2, half.height() / 2}, half));
    center_->setTouchable(false);
    onPan([this](const Pan &pan) { turn(pan); });
    setNeedsDisplay();
}

void PieChartView::resumeData(std::vector<PieSlice> slices)
{
    slices_ = std::move(slices);
    total_ = 0;
    for (PieSlice &slice : slices_)
        total_ += slice.value = qMax(0.0, slice.value);
    turned_ = 0;
    const auto grow = [this](double share) {
        drawn_ = share;
        setNeedsDisplay();
    };
    movement_.run(*this, total_ > 0 ? drawSeconds : 0, grow, [this] {
        if (total_ > 0)
            select(int(std::ranges::max_element(slices_, {}, &PieSlice::value) - slices_.begin()));
    });
}

void PieChartView::select(int index)
{
    const double from = turned_, way = std::remainder(-start(index) - degrees(index) / 2 - from, 360);
    const auto turn = [=, this](double share) {
        turned_ = from + way * share;
        setNeedsDisplay();
    };
    movement_.run(*this, turnSeconds, turn, [=, this] {
        if (const auto selected = selected_)
            selected(index, degrees(index) / 360);
    });
}

void PieChartView::selectFront(double coasting)
{
    if (total_ > 0)
        select(sliceAt(-coasting));
}

void PieChartView::turn(const Pan &pan)
{
    constexpr double coastSeconds = 0.15, farthest = 170;
    const double angle = angleAt(pan.location);
    if (pan.state == GestureState::Began) {
        movement_.stop();
        drawn_ = 1;
    } else if (pan.state == GestureState::Changed) {
        turned_ += std::remainder(angle - grip_, 360);
        setNeedsDisplay();
    } else {
        const QPointF arm = pan.location - bounds().center();
        const double speed =
            (arm.x() * pan.velocity.y() - arm.y() * pan.velocity.x()) / qMax(1.0, QPointF::dotProduct(arm, arm));
        selectFront(qBound(-farthest, qRadiansToDegrees(speed) * coastSeconds, farthest));
    }
    grip_ = angle;
}

void PieChartView::touchEnded(const Touch &touch)
{
    const QPointF point = touch.locationIn(*this);
    const qreal distance = QLineF(bounds().center(), point).length();
    if (total_ > 0 && distance < width() / 2 && distance > width() / 4)
        select(sliceAt(angleAt(point)));
    Control::touchEnded(touch);
}

double PieChartView::start(int index) const
{
    double sum = 0;
    for (int i = 0; i < index; ++i)
        sum += degrees(i);
    return sum;
}

int PieChartView::sliceAt(double angle) const
{
    double rest = std::fmod(std::fmod(angle - turned_, 360) + 360, 360);
    int last = 0;
    for (int i = 0; i < int(slices_.size()); ++i) {
        if (degrees(i) <= 0)
            continue;
        last = i;
        if (rest < degrees(i))
            break;
        rest -= degrees(i);
    }
    return last;
}

double PieChartView::angleAt(const QPointF &point) const
{
    const QPointF arm = point - bounds().center();
    return qRadiansToDegrees(std::atan2(-arm.x(), arm.y()));
}

void PieChartView::draw(QPainter &painter)
{
    const QRectF circle = bounds().adjusted(stepOut, stepOut, -stepOut, -stepOut);
    const bool whole = std::ranges::any_of(slices_, [this](const PieSlice &slice) { return slice.value == total_; });
    painter.setPen(Qt::NoPen);
    if (total_ <= 0 || whole) {
        const auto only = std::ranges::max_element(slices_, {}, &PieSlice::value);
        painter.setBrush(total_ > 0 ? only->color : neutral);
        painter.drawPie(circle, -90 * 16, -int(drawn_ * 360 * 16));
    } else {
        const int front = drawn_ < 1 ? -1 : sliceAt(0);
        painter.setPen(QPen(Qt::white, 1.5));
        for (int i = 0; i < int(slices_.size()); ++i) {
            if (degrees(i) <= 0)
                continue;
            painter.setBrush(slices_[std::size_t(i)].color);
            painter.drawPie(i == front ? bounds().adjusted(1, 1, -1, -1) : circle,
                            int((-90 - turned_ - start(i) * drawn_) * 16), -int(std::ceil(degrees(i) * drawn_ * 16)));
        }
    }
    painter.setPen(Qt::NoPen);
    painter.setBrush(Qt::white);
    painter.drawEllipse(center_->frame());
}
