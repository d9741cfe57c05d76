#include "platform/NavigationBar.h"

#include "platform/Button.h"
#include "platform/NavigationController.h"

namespace {

constexpr qreal margin = 8;

std::shared_ptr<Button> backButton(ViewController &screen, const QColor &tint)
{
    // The image is small; the finger gets a button of the bar's height.
    auto button = make<Button>(QRectF(0, 0, 44, NavigationController::barHeight));
    button->setImage(Image::named("navc_back").tinted(tint));
    button->setAlignment(Qt::AlignLeft);
    button->onTap(screen.whileOpen([&screen] { screen.back(); }));
    button->setTag(0xBAC);
    return button;
}

} // namespace

NavigationBar::NavigationBar(const QRectF &frame) : View(frame)
{
    title_ = add<Label>();
    title_->setFont(systemFont(18, true));
    title_->setAlignment(Qt::AlignHCenter);
    title_->setMinimumScale(0.7);
}

void NavigationBar::show(ViewController &screen, bool hasPrevious, const QColor &tint)
{
    screen_ = screen.weak_from_this();
    const NavigationItem &item = screen.navigationItem();
    for (const auto *side : {&left_, &right_})
        for (const auto &view : *side)
            view->removeFromSuperview();
    if (titleView_)
        titleView_->removeFromSuperview();

    left_ = item.left;
    if (left_.empty() && hasPrevious && !item.hidesBack)
        left_ = {backButton(screen, tint)};
    right_ = item.right;
    titleView_ = item.titleView;
    title_->setText(screen.title());
    title_->setTextColor(tint);
    title_->setHidden(bool(titleView_));
    for (const auto *side : {&left_, &right_})
        for (const auto &view : *side)
            addSubview(view);
    if (titleView_)
        addSubview(titleView_);
    setNeedsLayout();
}

View *NavigationBar::hitTest(const QPointF &point)
{
    View *const hit = View::hitTest(point);
    const auto screen = screen_.lock();
    if (!hit || !screen || !screen->awaitsAnswer())
        return hit;
    const bool leadsBack = std::ranges::any_of(left_, [hit](const auto &own) { return hit->isInside(*own); });
    return leadsBack ? hit : this;
}

void NavigationBar::layoutSubviews()
{
    const qreal left = lineUp(left_, margin, false), right = lineUp(right_, width() - margin, true);
    const qreal top = height() - NavigationController::barHeight;
    // The title stands in the middle of the screen as long as the buttons leave room there.
    const qreal half = qMin(width() / 2 - left, right - width() / 2);
    const QRectF room = half > 60 ? QRectF(width() / 2 - half, top, 2 * half, NavigationController::barHeight)
                                  : QRectF(left, top, qMax(0.0, right - left), NavigationController::barHeight);
    title_->setFrame(room);
    if (titleView_)
        titleView_->setCenter({qBound(left + titleView_->width() / 2, width() / 2,
                                      qMax(left + titleView_->width() / 2, right - titleView_->width() / 2)),
                               room.center().y()});
}

qreal NavigationBar::lineUp(const std::vector<std::shared_ptr<View>> &items, qreal edge, bool fromRight)
{
    for (const auto &view : items) {
        if (fromRight)
            edge -= view->width();
        view->setFrame(
            {{edge, height() - (NavigationController::barHeight + view->height()) / 2}, view->frame().size()});
        edge += fromRight ? -margin : view->width() + margin;
    }
    return edge;
}
