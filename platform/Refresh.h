#pragma once

#include <QMarginsF>

#include <functional>
#include <memory>

class ScrollView;

/// Pull-to-refresh above, and load-more below, the content of a scrolling view.
class Refresh
{
public:
    explicit Refresh(ScrollView &scroll);
    ~Refresh();

    void onRefresh(std::function<void()> action);
    void onLoadMore(std::function<void()> action);
    void setLoadMoreHidden(bool hidden);
    void start();
    void end();
    bool isRefreshing() const { return refreshing_; }
    /// Whether the content must be movable for it even when it fits.
    bool isWanted() const;
    /// What it adds to the insets of the content now.
    QMarginsF room() const;

    void layOut();
    void dragBegan();
    void scrolled();
    void dragEnded();
    /// False where there is no more.
    bool askForMore();

private:
    class Notice;

    bool showsFooter() const;
    void askLater(const std::function<void()> &action);

    ScrollView &scroll_;
    std::function<void()> refresh_, more_;
    std::shared_ptr<Notice> header_, footer_;
    bool refreshing_ = false, loadingMore_ = false, footerHidden_ = false;
    /// The action has been promised and not yet run.
    bool asking_ = false;
    /// A drag asks once, however long it stays at the end.
    bool mayAsk_ = false;
    double dragTop_ = 0;
};
