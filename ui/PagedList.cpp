#include "ui/PagedList.h"

#include "ui/Toast.h"

void Paging::start(BaseViewController &screen, std::shared_ptr<ListView> list, const QString &empty,
                   const QString &activity)
{
    screen_ = &screen;
    list_ = std::move(list);
    empty_ = empty;
    activity_ = activity;
    list_->onRefresh(screen.whileOpen([this] { refresh(); }));
    list_->onLoadMore(screen.whileOpen([this] {
        replaced_ = 0;
        ask(pages_ + 1);
    }));
    list_->setLoadMoreHidden(true);
    screen.onReturn([this] { refreshIfOutdated(); });
    refresh();
}

void Paging::refresh()
{
    isOutdated_ = isNew_ = true;
    askAnew();
}

void Paging::setOutdated()
{
    isOutdated_ = true;
    isAwaited_ = false;
    ++question_; // what is still under way was asked before
    refreshIfOutdated();
}

void Paging::refreshIfOutdated()
{
    if (isOutdated_ && !isAwaited_ && list_->isInSight())
        askAnew();
}

void Paging::askAnew()
{
    replaced_ = isNew_ ? 1 : qMax(1, pages_);
    ask(1);
}

void Paging::ask(int page)
{
    isAwaited_ = true;
    screen_->makeToastActivity(activity_);
    request(page, ++question_);
}

bool Paging::accepts(int question)
{
    screen_->hideToastActivity();
    if (question != question_)
        return false;
    isAwaited_ = false;
    list_->endRefresh();
    return true;
}

void Paging::failed(const QString &message, bool isEmpty)
{
    screen_->makeToast(message);
    if (isEmpty)
        showFailedLoad(*list_, screen_->whileOpen([this] { refresh(); }));
    if (answered_)
        answered_({.message = message});
}

bool Paging::awaitsMore(const Arrival &arrival)
{
    if (arrival.page >= replaced_ || arrival.isLast())
        return false;
    ask(arrival.page + 1);
    return true;
}

void Paging::succeeded(const Arrival &arrival)
{
    if (isReplacing() || arrival.rows > 0)
        pages_ = arrival.page;
    list_->setLoadMoreHidden(arrival.isLast());
    list_->reloadData();
    if (std::exchange(replaced_, 0) > 0) {
        isOutdated_ = false;
        if (std::exchange(isNew_, false) && list_->contentOffset().y() > 0)
            list_->setContentOffset({});
    }
    hideBlankView(*list_);
    if (arrival.rowsSoFar == 0 && !empty_.isEmpty())
        showBlankViewWithMessage(*list_, empty_);
    if (answered_)
        answered_({.codeIndex = 0});
}

void Paging::emptied()
{
    hideBlankView(*list_);
    list_->setLoadMoreHidden(true);
    list_->reloadData();
}
