#include "platform/TableView.h"

#include "platform/Animation.h"

namespace {

/// Lower than this nothing can be seen: the way to say "none" where nought would mean the usual height.
constexpr qreal invisible = 0.5;
constexpr qreal plainTitleHeight = 28, groupedTitleHeight = 38, groupedGap = 17.5;
constexpr qreal titleSide = 15, aroundTitle = 5;
/// Some screens: forms and most lists are measured whole, and scrolling through a long one seldom stops to measure.
constexpr qreal measuredAhead = 5000;

QFont titleFont(bool plain)
{
    return systemFont(plain ? 15 : 13, plain);
}

/// Lies over a table while one of its rows shows the delete button: any touch beside that closes it.
class Cover : public View
{
public:
    explicit Cover(std::function<void()> close) : close_(std::move(close)) {}

    bool containsPoint(const QPointF &) const override { return true; }
    void touchBegan(const Touch &) override { close_(); }
    bool scrollBy(const QPointF &) override
    {
        close_();
        return false;
    }

private:
    std::function<void()> close_;
};

} // namespace

struct TableView::SwipedRow
{
    std::shared_ptr<TableCell> cell;
    IndexPath path;
    std::shared_ptr<View> cover;
    std::shared_ptr<Button> button;
};

TableView::TableView(const QRectF &frame, TableStyle style) : ListView(frame), style_(style)
{
    setBackgroundColor(style == TableStyle::Plain ? QColor(Qt::white) : groupedBackground());
}

TableView::~TableView() = default;

void TableView::setSource(TableSource *source)
{
    source_ = source ? source->self_ : nullptr;
    reloadData();
}

void TableView::setRowHeight(qreal height)
{
    rowHeight_ = height;
    reloadData();
}

void TableView::setHeader(std::shared_ptr<View> view)
{
    replaceEnd(header_, std::move(view));
}

void TableView::setFooter(std::shared_ptr<View> view)
{
    replaceEnd(footer_, std::move(view));
}

void TableView::replaceEnd(std::shared_ptr<View> &end, std::shared_ptr<View> view)
{
    if (end && end != view)
        end->removeFromSuperview();
    end = std::move(view);
    if (end && end->superview() != this)
        addSubview(end);
    reloadData();
}

void TableView::setSeparatorInset(qreal left)
{
    separatorInset_ = left;
    reloadData();
}

void TableView::setSeparatorColor(const QColor &color)
{
    separatorColor_ = color;
    reloadData();
}

void TableView::setSeparatorsHidden(bool hidden)
{
    separatorsHidden_ = hidden;
    reloadData();
}

std::shared_ptr<TableCell> TableView::cellForRow(const IndexPath &path)
{
    return std::static_pointer_cast<TableCell>(cellAt(path));
}

QRectF TableView::frameForRow(const IndexPath &path)
{
    return measuredFrameOf(path);
}

void TableView::insertRows(std::vector<IndexPath> paths, std::function<void()> done)
{
    update({.insertedRows = std::move(paths)}, std::move(done));
}

void TableView::deleteRows(std::vector<IndexPath> paths, std::function<void()> done)
{
    update({.deletedRows = std::move(paths)}, std::move(done));
}

void TableView::reloadRows(std::vector<IndexPath> paths, std::function<void()> done)
{
    update({.reloadedRows = std::move(paths)}, std::move(done));
}

void TableView::insertSections(std::vector<int> sections, std::function<void()> done)
{
    update({.insertedSections = std::move(sections)}, std::move(done));
}

void TableView::deleteSections(std::vector<int> sections, std::function<void()> done)
{
    update({.deletedSections = std::move(sections)}, std::move(done));
}

void TableView::reloadSections(std::vector<int> sections, std::function<void()> done)
{
    update({.reloadedSections = std::move(sections)}, std::move(done));
}

qreal TableView::bandHeight(TableSource &source, int section, bool header) const
{
    const qreal wanted = header ? source.headerHeight(section) : source.footerHeight(section);
    if (wanted >= 0)
        return wanted;
    const bool plain = style_ == TableStyle::Plain;
    if (const QString text = header ? source.headerTitle(section) : source.footerTitle(section); !text.isEmpty()) {
        const qreal lines = textSize(text, titleFont(plain), width() - 2 * titleSide).height();
        return qMax(plain ? plainTitleHeight : groupedTitleHeight, lines + 2 * aroundTitle);
    }
    if (const auto view = header ? source.headerView(section) : source.footerView(section))
        return view->height();
    if (plain)
        return 0;
    return header && section == 0 ? 2 * groupedGap : groupedGap;
}

qreal TableView::rowHeight(TableSource &source, const IndexPath &path, bool isNear)
{
    const qreal wanted = source.heightForRow(path);
    if (wanted >= 0)
        return wanted;
    if (wanted != TableSource::automatic)
        return rowHeight_;
    if (isNear)
        guess_ = qMax(rowHeight_, fittingHeight([&] { return source.cellForRow(path); }));
    else if (!firstGuess_)
        firstGuess_ = path;
    return guess_;
}

void TableView::measure()
{
    dropSwiped();
    sections_.clear();
    firstGuess_.reset();
    guess_ = rowHeight_;
    if (const auto source = source_.lock()) {
        sections_.resize(std::size_t(qMax(0, source->numberOfSections())));
        for (int index = 0; index < int(sections_.size()); ++index) {
            sections_[index].rows.resize(std::size_t(qMax(0, source->numberOfRows(index))) + 1);
            sections_[index].header = bandHeight(*source, index, true);
            sections_[index].footer = bandHeight(*source, index, false);
        }
        layOutFrom(*source, {}, visibleArea().bottom());
    }
    fitContent();
}

bool TableView::measureDownTo(qreal bottom)
{
    if (!firstGuess_ || frameOf(*firstGuess_).top() >= bottom)
        return false;
    // With other rows by now it is about to be reloaded.
    const auto source = source_.lock();
    if (!source || !hasShape(*source))
        return false;
    layOutFrom(*source, *std::exchange(firstGuess_, {}), bottom);
    fitContent();
    placeEnds();
    return true;
}

void TableView::layOutFrom(TableSource &source, const IndexPath &first, qreal bottom)
{
    for (int index = first.section; index < int(sections_.size()); ++index) {
        Section &section = sections_[index];
        section.top = index > 0 ? sections_[index - 1].bottom() : topOfSections();
        auto &rows = section.rows;
        rows.front() = section.top + section.header;
        // A row that ended between two pixels would lose the line below it.
        for (int row = index == first.section ? first.row : 0; row + 1 < int(rows.size()); ++row)
            rows[row + 1] = rows[row] + std::round(rowHeight(source, {index, row}, rows[row] < bottom + measuredAhead));
    }
}

qreal TableView::topOfSections() const
{
    return header_ ? header_->height() : 0;
}

void TableView::fitContent()
{
    const qreal end = sections_.empty() ? topOfSections() : sections_.back().bottom();
    setContentSize({width(), end + (footer_ ? footer_->height() : 0)});
}

bool TableView::hasShape(TableSource &source) const
{
    const std::vector<int> counts = shape();
    if (source.numberOfSections() != int(counts.size()))
        return false;
    for (int index = 0; index < int(counts.size()); ++index)
        if (source.numberOfRows(index) != counts[index])
            return false;
    return true;
}

void TableView::placeEnds()
{
    if (header_)
        header_->setFrame({0, 0, width(), header_->height()});
    if (footer_)
        footer_->setFrame({0, contentSize().height() - footer_->height(), width(), footer_->height()});
}

std::vector<int> TableView::shape() const
{
    std::vector<int> counts;
    for (const Section &section : sections_)
        counts.push_back(int(section.rows.size()) - 1);
    return counts;
}

QRectF TableView::frameOf(const IndexPath &path) const
{
    if (path.section < 0 || path.section >= int(sections_.size()))
        return {};
    const auto &rows = sections_[path.section].rows;
    if (path.row < 0 || path.row + 1 >= int(rows.size()))
        return {};
    return {0, rows[path.row], width(), rows[path.row + 1] - rows[path.row]};
}

qreal TableView::coveredTop(int section) const
{
    return style_ == TableStyle::Plain ? sections_[section].header : 0;
}

std::vector<ListView::Place> TableView::cellsIn(const QRectF &area) const
{
    std::vector<Place> places;
    auto section = std::ranges::lower_bound(sections_, area.top(), {}, &Section::bottom);
    for (; section != sections_.end() && section->top < area.bottom(); ++section) {
        const auto &rows = section->rows;
        const auto below = std::upper_bound(rows.begin(), rows.end(), area.top());
        const int index = int(section - sections_.begin());
        for (int row = qMax(0, int(below - rows.begin()) - 1); row + 1 < int(rows.size()); ++row) {
            if (rows[row] >= area.bottom())
                break;
            if (rows[row + 1] - rows[row] >= invisible)
                places.push_back({{index, row}, {0, rows[row], width(), rows[row + 1] - rows[row]}});
        }
    }
    return places;
}

std::vector<ListView::Place> TableView::bandsIn(const QRectF &area) const
{
    std::vector<Place> places;
    auto section = std::ranges::lower_bound(sections_, area.top(), {}, &Section::bottom);
    for (; section != sections_.end() && section->top < area.bottom(); ++section) {
        const int index = int(section - sections_.begin());
        if (section->header >= invisible) {
            qreal top = section->top;
            if (style_ == TableStyle::Plain)
                top = qMax(top, qMin(area.top() + allInsets().top(), section->rows.back() - section->header));
            places.push_back({{index, headerRow}, {0, top, width(), section->header}});
        }
        if (section->footer >= invisible)
            places.push_back({{index, footerRow}, {0, section->rows.back(), width(), section->footer}});
    }
    return places;
}

bool TableView::hasRow(TableSource &source, const IndexPath &path) const
{
    return path.section < source.numberOfSections() && path.row < source.numberOfRows(path.section);
}

std::shared_ptr<ListCell> TableView::makeCell(const IndexPath &path)
{
    // The source may have lost rows and not said so yet.
    const auto source = source_.lock();
    if (!source || !hasRow(*source, path))
        return nullptr;
    auto cell = source->cellForRow(path);
    if (cell && source->canDelete(path))
        makeSwipeable(*cell);
    return cell;
}

std::shared_ptr<View> TableView::makeBand(const IndexPath &path)
{
    const auto source = source_.lock();
    if (!source || path.section >= source->numberOfSections())
        return nullptr;
    const bool header = path.row == headerRow;
    auto view = header ? source->headerView(path.section) : source->footerView(path.section);
    return view ? view : title(path.section, header);
}

std::shared_ptr<View> TableView::title(int section, bool header) const
{
    const auto source = source_.lock();
    const QString text = header ? source->headerTitle(section) : source->footerTitle(section);
    if (text.isEmpty())
        return nullptr;
    auto label = make<Label>(QRectF(), text);
    const bool plain = style_ == TableStyle::Plain;
    label->setInsets({titleSide, 0, titleSide, 0});
    label->setFont(titleFont(plain));
    label->setTextColor(plain ? QColor(Qt::black) : QColor(0x6d, 0x6d, 0x72));
    label->setMaxLines(0);
    if (plain)
        label->setBackgroundColor({0xf7, 0xf7, 0xf7});
    return label;
}

void TableView::placed(ListCell &cell, const IndexPath &path)
{
    using Line = TableCell::Line;
    const bool grouped = style_ == TableStyle::Grouped;
    const bool last = path.row + 2 == int(sections_[path.section].rows.size());
    std::optional<Line> above, below;
    if (!separatorsHidden_) {
        below = Line{grouped && last ? 0 : separatorInset_, separatorColor_};
        if (grouped && path.row == 0)
            above = Line{0, separatorColor_};
    }
    static_cast<TableCell &>(cell).setLines(above, below);
}

void TableView::selected(const IndexPath &path)
{
    if (const auto source = source_.lock(); source && hasRow(*source, path))
        source->didSelectRow(path);
}

void TableView::makeSwipeable(TableCell &cell)
{
    // The table may have given the cell another row since, one that can't be deleted.
    const auto mayBegin = [this, &cell](const QPointF &moved) {
        const auto source = source_.lock();
        const auto path = pathOf(cell);
        return source && path && -moved.x() > qAbs(moved.y()) && hasRow(*source, *path) && source->canDelete(*path);
    };
    cell.onPan(
        [this, &cell](const Pan &pan) {
            if (pan.state == GestureState::Began)
                return beginSwipe(cell);
            if (!swiped_)
                return;
            const qreal wide = swiped_->button->width();
            if (pan.state == GestureState::Changed)
                return showSwiped(qBound(0.0, -pan.translation.x(), wide));
            constexpr qreal flick = 200;
            const bool opens =
                pan.velocity.x() < flick && (-pan.translation.x() > wide / 2 || pan.velocity.x() < -flick);
            if (pan.state == GestureState::Ended && opens)
                animate(0.2, [&] { showSwiped(wide); });
            else
                closeDelete();
        },
        mayBegin);
}

void TableView::beginSwipe(TableCell &cell)
{
    dropSwiped();
    const auto source = source_.lock();
    const auto path = pathOf(cell);
    if (!source || !path)
        return;
    auto button = make<Button>(QRectF(), "删除");
    button->setBackgroundColor({0xff, 0x3b, 0x30});
    button->setTitleColor(Qt::white);
    source->prepareDeleteButton(*button, *path);
    const QRectF row = frameOf(*path);
    button->setFrame({width(), row.top(), qMax(74.0, button->sizeThatFits(row.size()).width() + 30), row.height()});
    button->onTap([this, path = *path] {
        closeDelete();
        if (const auto asked = source_.lock(); asked && hasRow(*asked, path))
            asked->didDelete(path);
    });
    const auto cover = add<Cover>([this] { closeDelete(); });
    addSubview(button);
    swiped_ = std::make_unique<SwipedRow>(
        SwipedRow{std::static_pointer_cast<TableCell>(cell.shared_from_this()), *path, cover, std::move(button)});
}

void TableView::showSwiped(qreal shift)
{
    swiped_->cell->setLeft(-shift);
    swiped_->button->setLeft(width() - shift);
}

void TableView::closeDelete()
{
    if (!swiped_)
        return;
    swiped_->cover->removeFromSuperview();
    animate(
        0.2, [this] { showSwiped(0); }, [button = swiped_->button] { button->removeFromSuperview(); });
    swiped_.reset();
}

void TableView::dropSwiped()
{
    if (!swiped_)
        return;
    showSwiped(0);
    swiped_->cover->removeFromSuperview();
    swiped_->button->removeFromSuperview();
    swiped_.reset();
}
