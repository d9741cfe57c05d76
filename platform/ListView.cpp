#include "platform/ListView.h"

#include "platform/Animation.h"
#include "platform/Screen.h"

#include <QQuickItem>
#include <QQuickWindow>

namespace {

constexpr double changeSeconds = 0.3;

bool hasKeyboard(const View &view)
{
    const QQuickWindow *window = view.item()->window();
    const QQuickItem *editing = window ? window->activeFocusItem() : nullptr;
    return editing && view.item()->isAncestorOf(editing);
}

template<class Value>
bool contains(const std::vector<Value> &values, const Value &value)
{
    return std::ranges::find(values, value) != values.end();
}

/// Moves a number up past all that were put in before it or at its place.
int afterInsertions(int index, std::vector<int> inserted)
{
    std::ranges::sort(inserted);
    for (const int place : inserted)
        if (place <= index)
            ++index;
    return index;
}

int afterDeletions(int index, const std::vector<int> &deleted)
{
    return index - int(std::ranges::count_if(deleted, [&](int gone) { return gone < index; }));
}

std::vector<int> rowsOf(int section, const std::vector<IndexPath> &paths)
{
    std::vector<int> rows;
    for (const IndexPath &path : paths)
        if (path.section == section)
            rows.push_back(path.row);
    return rows;
}

} // namespace

std::optional<int> ListChanges::after(int section) const
{
    if (contains(deletedSections, section))
        return {};
    return afterInsertions(afterDeletions(section, deletedSections), insertedSections);
}

std::optional<IndexPath> ListChanges::after(const IndexPath &before) const
{
    const auto section = after(before.section);
    if (!section || contains(deletedRows, before))
        return {};
    const int row = afterDeletions(before.row, rowsOf(before.section, deletedRows));
    return IndexPath{*section, afterInsertions(row, rowsOf(*section, insertedRows))};
}

/// Holds views in the coordinates of the content without being there for a finger itself.
class ListView::Layer : public View
{
public:
    View *hitTest(const QPointF &point) override
    {
        View *hit = View::hitTest(point);
        return hit == this ? nullptr : hit;
    }
    bool containsPoint(const QPointF &) const override { return true; }
};

ListView::ListView(const QRectF &frame) : ScrollView(frame), rows_(add<Layer>()), bands_(add<Layer>())
{
    setAlwaysBounces(true);
}

ListView::~ListView() = default;

void ListView::reloadData()
{
    stale_ = true;
    setNeedsLayout();
}

void ListView::layoutSubviews()
{
    if (stale_ || measuredWidth_ != width())
        refill();
    ScrollView::layoutSubviews();
    show();
}

void ListView::refill()
{
    stale_ = false;
    measuredWidth_ = width();
    retireAll();
    measure();
    placeEnds();
}

void ListView::didScroll()
{
    // With a reload ahead the source may already have other rows than those measured.
    if (stale_)
        layoutIfNeeded();
    else
        show();
}

void ListView::show()
{
    // The source may scroll or reload while it is asked for a cell.
    if (std::exchange(showing_, true))
        return setNeedsLayout();
    showCells();
    showBands();
    showing_ = false;
}

void ListView::showCells()
{
    measureDownTo(visibleArea().bottom());
    const std::vector<Place> wanted = cellsIn(visibleArea());
    const auto isWanted = [&](const IndexPath &path) {
        return !wanted.empty() && wanted.front().path <= path && path <= wanted.back().path;
    };
    if (moving_ == 0)
        std::erase_if(cells_, [&](const auto &entry) {
            const bool leaves = !isWanted(entry.first) && !hasKeyboard(*entry.second);
            if (leaves)
                retire(entry.second);
            return leaves;
        });
    for (const Place &place : wanted)
        if (!cells_.contains(place.path))
            showCell(place);
    hideFree();
}

void ListView::showCell(const Place &place)
{
    asked_ = place.path;
    const auto cell = makeCell(place.path);
    asked_.reset();
    if (!cell)
        return;
    withoutAnimation([&] {
        std::erase(free_, cell);
        cell->path_ = place.path;
        cell->setFrame(place.frame);
        cell->setAlpha(1);
        cell->setTouchable(true);
        if (cell->isHidden())
            cell->setHidden(false);
        if (cell->superview() != rows_.get())
            rows_->addSubview(cell);
        cell->setNeedsLayout();
        cells_[place.path] = cell;
        placed(*cell, place.path);
    });
}

void ListView::showBands()
{
    const std::vector<Place> wanted = bandsIn(visibleArea());
    std::set<IndexPath> stay;
    for (const Place &place : wanted) {
        stay.insert(place.path);
        auto band = headersAndFooters_.find(place.path);
        if (band == headersAndFooters_.end()) {
            band = headersAndFooters_.emplace(place.path, makeBand(place.path)).first;
            if (band->second)
                withoutAnimation([&] {
                    band->second->setFrame(place.frame);
                    bands_->addSubview(band->second);
                });
        }
        if (band->second)
            band->second->setFrame(place.frame);
    }
    if (moving_ == 0)
        dropBands([&](int section) {
            return !stay.contains({section, headerRow}) && !stay.contains({section, footerRow});
        });
}

void ListView::dropBands(const std::function<bool(int)> &which)
{
    std::erase_if(headersAndFooters_, [&](const auto &entry) {
        const bool drops = which(entry.first.section);
        if (drops && entry.second && entry.second->superview() == bands_.get())
            entry.second->removeFromSuperview();
        return drops;
    });
}

void ListView::retire(const std::shared_ptr<ListCell> &cell)
{
    // A finger on this row must not end up on what the cell shows next.
    Screen::main().cancelTouches(*cell);
    free_.push_back(cell);
}

void ListView::retireAll()
{
    for (const auto &[path, cell] : std::exchange(cells_, {}))
        retire(cell);
    dropBands([](int) { return true; });
}

void ListView::hideFree()
{
    std::erase_if(free_, [](const auto &cell) {
        if (cell->identifier_.isEmpty())
            cell->removeFromSuperview();
        else if (!cell->isHidden()) {
            cell->endEditing();
            cell->setHidden(true);
        }
        return cell->identifier_.isEmpty();
    });
}

std::shared_ptr<ListCell> ListView::takeFree(const QString &identifier)
{
    // The one that showed this very row before comes first: a field in it keeps the keyboard.
    auto found = free_.end();
    for (auto cell = free_.begin(); cell != free_.end(); ++cell) {
        if ((*cell)->identifier_ != identifier)
            continue;
        found = cell;
        if (asked_ == (*cell)->path_)
            break;
    }
    if (found == free_.end())
        return nullptr;
    const auto cell = *found;
    free_.erase(found);
    if (asked_ != cell->path_)
        cell->endEditing();
    cell->prepareForReuse();
    return cell;
}

void ListView::prepare(ListCell &cell, const QString &identifier) const
{
    cell.identifier_ = identifier;
    withoutAnimation([&] { cell.setFrame(asked_ ? frameOf(*asked_) : QRectF(0, 0, width(), cell.height())); });
}

qreal ListView::fittingHeight(const std::function<std::shared_ptr<ListCell>()> &make)
{
    // The free cells stay out of it: one of them may show its row again, with the keyboard.
    std::swap(free_, rulers_);
    const auto asked = std::exchange(asked_, {});
    const auto cell = make();
    if (cell && !cell->identifier().isEmpty())
        free_.push_back(cell);
    asked_ = asked;
    std::swap(free_, rulers_);
    return cell ? std::ceil(cell->sizeThatFits({width(), 1e6}).height()) : 0;
}

void ListView::update(const ListChanges &changes, std::function<void()> done)
{
    const std::vector<int> before = shape();
    const bool fresh = stale_ || showing_ || measuredWidth_ != width();
    if (!fresh)
        measure();
    if (fresh || !fits(changes, before)) {
        // What the source says now holds, however it came about.
        reloadData();
        if (done)
            afterThisEvent(std::move(done));
        return;
    }
    move(changes, std::move(done));
}

bool ListView::fits(const ListChanges &changes, const std::vector<int> &before) const
{
    const std::vector<int> now = shape();
    if (now.size() + changes.deletedSections.size() != before.size() + changes.insertedSections.size())
        return false;
    for (int section = 0; section < int(before.size()); ++section) {
        const auto place = changes.after(section);
        if (!place || contains(changes.reloadedSections, section))
            continue;
        const auto deleted = rowsOf(section, changes.deletedRows).size();
        const auto inserted = rowsOf(*place, changes.insertedRows).size();
        if (*place >= int(now.size()) || std::size_t(now[*place]) + deleted != std::size_t(before[section]) + inserted)
            return false;
    }
    return true;
}

void ListView::move(const ListChanges &changes, std::function<void()> done)
{
    showing_ = true;
    ++moving_;
    const auto before = cells_;
    const Cells going = rearrange(changes);
    showCells();
    for (const auto &[path, cell] : cells_) {
        // A row that grows or shrinks is covered by those below it.
        rows_->bringSubviewToFront(*cell);
        const auto isThis = [&shown = cell](const auto &entry) { return entry.second == shown; };
        if (std::ranges::none_of(before, isThis))
            cell->setAlpha(0);
    }
    animate(
        changeSeconds,
        [&] {
            for (const auto &[path, cell] : cells_) {
                cell->setFrame(frameOf(path));
                cell->setAlpha(1);
                placed(*cell, path);
            }
            for (const auto &cell : going)
                cell->setAlpha(0);
            showBands();
            placeEnds();
        },
        [self = weak_from_this(), going, done = std::move(done)] {
            if (const auto list = std::static_pointer_cast<ListView>(self.lock()))
                list->finishMove(going);
            if (done)
                done();
        });
    showing_ = false;
    settle();
}

ListView::Cells ListView::rearrange(const ListChanges &changes)
{
    Cells going;
    for (const auto &[path, cell] : std::exchange(cells_, {})) {
        const auto now = changes.after(path);
        if (!now) {
            Screen::main().cancelTouches(*cell);
            cell->setTouchable(false);
            rows_->sendSubviewToBack(*cell);
            going.push_back(cell);
            continue;
        }
        cell->path_ = *now;
        if (contains(changes.reloadedRows, path) || contains(changes.reloadedSections, path.section))
            retire(cell);
        else
            cells_[*now] = cell;
    }
    const bool sectionsChange = !changes.deletedSections.empty() || !changes.insertedSections.empty();
    dropBands([&](int section) { return sectionsChange || contains(changes.reloadedSections, section); });
    return going;
}

void ListView::finishMove(const Cells &gone)
{
    --moving_;
    for (const auto &cell : gone)
        if (std::ranges::none_of(cells_, [&](const auto &entry) { return entry.second == cell; }))
            retire(cell);
    setNeedsLayout();
}

std::optional<IndexPath> ListView::pathOf(const View &view) const
{
    if (stale_)
        return {};
    for (const auto &[path, cell] : cells_)
        if (view.isInside(*cell))
            return path;
    return {};
}

std::vector<IndexPath> ListView::visiblePaths()
{
    layoutIfNeeded();
    std::vector<IndexPath> paths;
    for (const Place &place : cellsIn(visibleArea()))
        paths.push_back(place.path);
    return paths;
}

std::shared_ptr<ListCell> ListView::cellAt(const IndexPath &path)
{
    layoutIfNeeded();
    const auto cell = cells_.find(path);
    return cell == cells_.end() ? nullptr : cell->second;
}

QRectF ListView::measuredFrameOf(const IndexPath &path)
{
    layoutIfNeeded();
    while (measureDownTo(frameOf(path).bottom()))
        ;
    return frameOf(path);
}

void ListView::scrollTo(const IndexPath &path, ScrollPosition position, bool animated)
{
    const QRectF cell = measuredFrameOf(path);
    if (cell.isNull())
        return;
    if (position == ScrollPosition::Nearest)
        return scrollToVisible(cell, animated);
    const double share = position == ScrollPosition::Top ? 0 : position == ScrollPosition::Middle ? 0.5 : 1;
    const qreal covered = coveredTop(path.section);
    const QPointF spare(width() - cell.width(), height() - covered - cell.height());
    setContentOffset(inRange(cell.topLeft() - spare * share - QPointF(0, covered)), animated);
}

void ListView::tapped(const ListCell &cell)
{
    if (const auto shown = cells_.find(cell.path_); !stale_ && shown != cells_.end() && shown->second.get() == &cell)
        selected(cell.path_);
}
