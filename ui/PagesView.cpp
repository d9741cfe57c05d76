#include "ui/PagesView.h"

PagesView::PagesView(const QRectF &frame, MakePage makePage) : ScrollView(frame), makePage_(std::move(makePage))
{
    setPaging(true);
    setShowsIndicators(false);
}

void PagesView::setCount(int count)
{
    count_ = count;
    setContentSize({width() * count, height()});
    fill();
}

int PagesView::current() const
{
    return qBound(0, qRound(contentOffset().x() / width()), qMax(0, count_ - 1));
}

std::shared_ptr<View> PagesView::page(int index) const
{
    const auto page = pages_.find(index);
    return page == pages_.end() ? nullptr : page->second;
}

void PagesView::fill()
{
    const int first = qMax(0, current() - 1), last = qMin(count_ - 1, current() + 1);
    std::erase_if(pages_, [&](const auto &page) {
        const bool goes = page.first < first || page.first > last;
        if (goes)
            page.second->removeFromSuperview();
        return goes;
    });
    for (int index = first; index <= last; ++index) {
        if (pages_.contains(index))
            continue;
        const auto page = pages_[index] = makePage_(index);
        page->setLeft(page->left() + width() * index);
        addSubview(page);
    }
}
