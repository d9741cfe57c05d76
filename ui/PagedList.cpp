#include "ui/PagedList.h"

#include "ui/Toast.h"

void Paging::start(BaseViewController &screen, std::shared_ptr<ListView> list, const QString &empty)
{
    screen_ = &screen;
    list_ = std::move(list);
    empty_ = empty;
    list_->onRefresh(screen.whileOpen([this] { refresh(); }));
    list_->onLoadMore(screen.whileOpen([this] { ask(pages_ + 1); }));
    list_->setLoadMoreHidden(true);
    screen.onReturn([this] { refreshIfOutdated(); });
    refresh();
}

void Paging::refresh()
{
    isOutdated_ = true;
    ask(1);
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
        refresh();
}

void Paging::ask(int page)
{
    isAwaited_ = true;
    screen_->makeToastActivity();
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
        showBlankViewWithMessage(*list_, "加载失败，点击重新加载", screen_->whileOpen([this] { refresh(); }));
}

void Paging::succeeded(int page, qsizetype arrived, qsizetype shown, int total)
{
    if (page == 1 || arrived > 0)
        pages_ = page;
    list_->setLoadMoreHidden(total >= 0 ? shown >= total : arrived == 0);
    list_->reloadData();
    if (page == 1) {
        isOutdated_ = false;
        if (list_->contentOffset().y() > 0)
            list_->setContentOffset({});
    }
    hideBlankView(*list_);
    if (shown == 0 && !empty_.isEmpty())
        showBlankViewWithMessage(*list_, empty_);
}

void Paging::emptied()
{
    hideBlankView(*list_);
    list_->setLoadMoreHidden(true);
    list_->reloadData();
}
