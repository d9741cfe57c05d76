#include "ui/PagedList.h"

#include "ui/Toast.h"

void Paging::start(BaseViewController &screen, std::shared_ptr<ListView> list, const PagedListLook &look)
{
    screen_ = &screen;
    list_ = std::move(list);
    empty_ = look.empty;
    if (look.pullsToRefresh)
        list_->onRefresh(screen.whileOpen([this] { refresh(); }));
    list_->onLoadMore(screen.whileOpen([this] { ask(pages_ + 1); }));
    list_->setLoadMoreHidden(true);
    refresh();
}

void Paging::ask(int page)
{
    screen_->makeToastActivity();
    request(page, ++question_);
}

bool Paging::accepts(int question)
{
    screen_->hideToastActivity();
    if (question != question_)
        return false;
    list_->endRefresh();
    return true;
}

void Paging::failed(const QString &message)
{
    screen_->makeToast(message);
}

void Paging::succeeded(int page, qsizetype arrived, qsizetype shown, int total)
{
    if (page == 1 || arrived > 0)
        pages_ = page;
    list_->setLoadMoreHidden(total >= 0 ? shown >= total : arrived == 0);
    list_->reloadData();
    if (shown > 0)
        hideBlankView(*list_);
    else if (!empty_.isEmpty())
        showBlankViewWithMessage(*list_, empty_);
}

void Paging::emptied()
{
    hideBlankView(*list_);
    list_->setLoadMoreHidden(true);
    list_->reloadData();
}
