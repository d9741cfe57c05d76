#include "platform/Refresh.h"

#include "platform/Label.h"
#include "platform/ScrollView.h"
#include "platform/Spinner.h"

namespace {
constexpr qreal headerHeight = 54;
constexpr qreal footerHeight = 44;
} // namespace

/// A line of text, with a ring that turns in front of it while something loads.
class Refresh::Notice : public View
{
public:
    Notice() : label_(add<Label>()), spinner_(make<Spinner>(QRectF(0, 0, 20, 20), QColor(0x99, 0x99, 0x99)))
    {
        label_->setFont(systemFont(14));
        label_->setTextColor(QColor(0x80, 0x80, 0x80));
        label_->setAlignment(Qt::AlignHCenter);
        setTouchable(false);
    }

    void show(const QString &text, bool busy)
    {
        if (busy)
            addSubview(spinner_);
        else
            spinner_->removeFromSuperview();
        label_->setText(text);
        setNeedsLayout();
    }

protected:
    void layoutSubviews() override
    {
        label_->setFrame(bounds());
        const qreal text = label_->sizeThatFits({width(), height()}).width();
        spinner_->setCenter({(width() - text) / 2 - 20, height() / 2});
    }

private:
    std::shared_ptr<Label> label_;
    std::shared_ptr<Spinner> spinner_;
};

Refresh::Refresh(ScrollView &scroll) : scroll_(scroll) {}

Refresh::~Refresh() = default;

bool Refresh::isWanted() const
{
    return refresh_ || showsFooter();
}

bool Refresh::showsFooter() const
{
    return more_ && !footerHidden_ && scroll_.contentSize().height() > 0;
}

QMarginsF Refresh::room() const
{
    return {0, refreshing_ ? headerHeight : 0, 0, showsFooter() ? footerHeight : 0};
}

void Refresh::onRefresh(std::function<void()> action)
{
    refresh_ = std::move(action);
    if (refresh_ && !header_) {
        header_ = scroll_.add<Notice>();
        header_->show("下拉可以刷新", false);
    }
    layOut();
}

void Refresh::onLoadMore(std::function<void()> action)
{
    more_ = std::move(action);
    footerHidden_ = false;
    if (more_ && !footer_)
        footer_ = scroll_.add<Notice>();
    if (footer_ && !loadingMore_)
        footer_->show("上拉加载更多", false);
    layOut();
}

void Refresh::setLoadMoreHidden(bool hidden)
{
    footerHidden_ = hidden;
    layOut();
}

void Refresh::layOut()
{
    if (header_) {
        header_->setFrame({0, -headerHeight, scroll_.width(), headerHeight});
        header_->setHidden(!refresh_);
    }
    if (footer_) {
        footer_->setFrame({0, scroll_.contentSize().height(), scroll_.width(), footerHeight});
        footer_->setHidden(!showsFooter());
    }
}

void Refresh::dragBegan()
{
    mayAsk_ = true;
    dragTop_ = scroll_.contentOffset().y();
}

void Refresh::scrolled()
{
    const qreal top = scroll_.contentOffset().y();
    if (header_ && !refreshing_ && scroll_.isDragging() && top < 0)
        header_->show(-top - scroll_.allInsets().top() >= headerHeight ? "松开立即刷新" : "下拉可以刷新", false);
    if (mayAsk_ && top > dragTop_ && top >= scroll_.range().bottom() - 1)
        askForMore();
}

void Refresh::dragEnded()
{
    if (refresh_ && !refreshing_ && -scroll_.contentOffset().y() - scroll_.allInsets().top() >= headerHeight)
        start();
}

void Refresh::start()
{
    if (refreshing_ || !refresh_)
        return;
    refreshing_ = true;
    header_->show("正在刷新...", true);
    scroll_.setContentOffset({scroll_.contentOffset().x(), -scroll_.allInsets().top()}, true);
    askLater(refresh_);
}

void Refresh::askLater(const std::function<void()> &action)
{
    asking_ = true;
    afterThisEvent([scroll = scroll_.weak_from_this(), this, &action] {
        const auto alive = scroll.lock();
        if (!alive)
            return;
        asking_ = false;
        // The action may replace itself.
        if (const auto now = action)
            now();
    });
}

bool Refresh::askForMore()
{
    if (!showsFooter())
        return false;
    mayAsk_ = false;
    if (loadingMore_ || refreshing_)
        return true;
    loadingMore_ = true;
    footer_->show("正在加载...", true);
    askLater(more_);
    return true;
}

void Refresh::end()
{
    if (asking_) // the answer to an earlier question
        return;
    if (std::exchange(loadingMore_, false))
        footer_->show("上拉加载更多", false);
    if (std::exchange(refreshing_, false)) {
        header_->show("下拉可以刷新", false);
        scroll_.settle();
    }
}
