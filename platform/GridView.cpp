#include "platform/GridView.h"

namespace {
QSizeF flipped(const QSizeF &size)
{
    return size.transposed();
}
QRectF flipped(const QRectF &rect)
{
    return {rect.y(), rect.x(), rect.height(), rect.width()};
}
} // namespace

GridView::GridView(const QRectF &frame, Qt::Orientation scrolling) : ListView(frame), scrolling_(scrolling)
{
    setAlwaysBounces(scrolling == Qt::Vertical);
}

template<class Shape>
Shape GridView::turned(const Shape &shape) const
{
    return scrolling_ == Qt::Vertical ? shape : flipped(shape);
}

void GridView::setSource(GridSource *source)
{
    source_ = source ? source->self_ : nullptr;
    reloadData();
}

void GridView::setItemSize(const QSizeF &size)
{
    itemSize_ = size;
    reloadData();
}

void GridView::setSpacing(qreal items, qreal lines)
{
    itemGap_ = items;
    lineGap_ = lines;
    reloadData();
}

std::shared_ptr<GridCell> GridView::cellForItem(const IndexPath &path)
{
    return std::static_pointer_cast<GridCell>(cellAt(path));
}

void GridView::measure()
{
    sections_.clear();
    qreal end = 0;
    if (const auto source = source_.lock())
        for (int index = 0; index < source->numberOfItemSections(); ++index) {
            sections_.push_back(layOut(*source, index, end));
            end = turned(sections_.back().area).bottom();
        }
    setContentSize(turned(QSizeF(turned(bounds().size()).width(), end)));
}

GridView::Section GridView::layOut(GridSource &source, int index, qreal start) const
{
    const qreal wide = turned(bounds().size()).width();
    const qreal header = source.itemHeaderHeight(index);
    constexpr qreal rounding = 0.01;

    std::vector<QRectF> items;
    qreal top = start + header, lineHeight = 0, gap = itemGap_;
    std::size_t lineStart = 0;
    const auto endLine = [&](bool full) {
        const auto count = items.size() - lineStart;
        qreal taken = 0;
        for (std::size_t i = lineStart; i < items.size(); ++i)
            taken += items[i].width();
        // A full line reaches from edge to edge; the last one keeps the columns of those above.
        if (full && count > 1)
            gap = qMax(itemGap_, (wide - taken) / qreal(count - 1));
        qreal left = 0;
        for (std::size_t i = lineStart; i < items.size(); ++i) {
            items[i].moveLeft(left);
            left += items[i].width() + gap;
        }
        top += lineHeight;
        lineStart = items.size();
    };

    const int count = source.numberOfItems(index);
    qreal taken = 0;
    for (int item = 0; item < count; ++item) {
        const QSizeF own = source.sizeForItem({index, item});
        const QSizeF size = turned(own.isEmpty() ? itemSize_ : own);
        if (items.size() > lineStart && taken + size.width() > wide + rounding) {
            endLine(true);
            top += lineGap_;
            taken = lineHeight = 0;
        }
        items.push_back({0, top, size.width(), size.height()});
        taken += size.width() + itemGap_;
        lineHeight = qMax(lineHeight, size.height());
    }
    const bool oneFullLine = lineStart == 0 && !items.empty() && taken + items.back().width() > wide + rounding;
    endLine(oneFullLine);

    for (QRectF &item : items)
        item = turned(item);
    return {turned(QRectF(0, start, wide, top - start)), turned(QRectF(0, start, wide, header)), std::move(items)};
}

std::vector<int> GridView::shape() const
{
    std::vector<int> counts;
    for (const Section &section : sections_)
        counts.push_back(int(section.items.size()));
    return counts;
}

std::vector<ListView::Place> GridView::cellsIn(const QRectF &area) const
{
    std::vector<Place> places;
    for (int section = 0; section < int(sections_.size()); ++section) {
        if (!sections_[section].area.intersects(area))
            continue;
        for (int item = 0; item < int(sections_[section].items.size()); ++item)
            if (sections_[section].items[item].intersects(area))
                places.push_back({{section, item}, sections_[section].items[item]});
    }
    return places;
}

std::vector<ListView::Place> GridView::bandsIn(const QRectF &area) const
{
    std::vector<Place> places;
    for (int section = 0; section < int(sections_.size()); ++section)
        if (sections_[section].header.intersects(area))
            places.push_back({{section, headerRow}, sections_[section].header});
    return places;
}

QRectF GridView::frameOf(const IndexPath &path) const
{
    if (path.section < 0 || path.section >= int(sections_.size()))
        return {};
    const auto &items = sections_[path.section].items;
    return path.row >= 0 && path.row < int(items.size()) ? items[path.row] : QRectF();
}

bool GridView::hasItem(GridSource &source, const IndexPath &path) const
{
    return path.section < source.numberOfItemSections() && path.row < source.numberOfItems(path.section);
}

std::shared_ptr<ListCell> GridView::makeCell(const IndexPath &path)
{
    const auto source = source_.lock();
    return source && hasItem(*source, path) ? source->cellForItem(path) : nullptr;
}

std::shared_ptr<View> GridView::makeBand(const IndexPath &path)
{
    const auto source = source_.lock();
    return source && path.section < source->numberOfItemSections() ? source->itemHeaderView(path.section) : nullptr;
}

void GridView::selected(const IndexPath &path)
{
    if (const auto source = source_.lock(); source && hasItem(*source, path))
        source->didSelectItem(path);
}
