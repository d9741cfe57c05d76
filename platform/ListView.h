#pragma once

#include "platform/ListCell.h"
#include "platform/ScrollView.h"

#include <map>
#include <optional>
#include <set>

enum class ScrollPosition { Nearest, Top, Middle, Bottom };

/// What changed in the source of a list. Deleted and reloaded places count before the change, inserted ones after it.
struct ListChanges
{
    std::vector<IndexPath> deletedRows, insertedRows, reloadedRows;
    std::vector<int> deletedSections, insertedSections, reloadedSections;

    /// Where a row is now, or nothing when it went.
    std::optional<IndexPath> after(const IndexPath &before) const;
    std::optional<int> after(int section) const;
};

/// What a table and a grid have in common: only the cells that show exist.
class ListView : public ScrollView
{
public:
    ~ListView() override;

    /// Asks the source for everything again, once, before the next frame.
    void reloadData();
    /// Shows what changed in the source as a movement; cells that stay keep their state and the keyboard.
    /// Without any change it only measures again.
    void update(const ListChanges &changes = {}, std::function<void()> done = {});

    /// A cell of this kind for the row that is being asked for, in its size: one that is free, or a new one.
    template<class Cell, class... Arguments>
    std::shared_ptr<Cell> dequeue(const QString &identifier, Arguments &&...arguments)
    {
        auto cell = std::dynamic_pointer_cast<Cell>(takeFree(identifier));
        if (!cell)
            cell = make<Cell>(std::forward<Arguments>(arguments)...);
        prepare(*cell, identifier);
        return cell;
    }

    /// The row that shows this view, itself a cell or anything in one. None while a reload is due: rows may differ.
    std::optional<IndexPath> pathOf(const View &view) const;
    std::vector<IndexPath> visiblePaths();
    void scrollTo(const IndexPath &path, ScrollPosition position = ScrollPosition::Nearest, bool animated = true);

    /// Off, taps on cells do nothing.
    void setSelectable(bool selectable) { selectable_ = selectable; }
    bool isSelectable() const { return selectable_; }

protected:
    struct Place
    {
        IndexPath path;
        QRectF frame;
    };
    /// The headers and footers of sections are bands, which stand in rows of their own.
    static constexpr int headerRow = -1;
    static constexpr int footerRow = std::numeric_limits<int>::max();

    explicit ListView(const QRectF &frame);

    /// Asks the source for counts and sizes, and tells the content's size.
    virtual void measure() = 0;
    /// For lists that only guess sizes further down: what stands above this line has to be right now. True when
    /// something was guessed, and may have moved.
    virtual bool measureDownTo(qreal /*bottom*/) { return false; }
    /// The number of rows of each section, as last measured.
    virtual std::vector<int> shape() const = 0;
    /// The cells that touch an area, in order.
    virtual std::vector<Place> cellsIn(const QRectF &area) const = 0;
    virtual std::vector<Place> bandsIn(const QRectF &area) const = 0;
    virtual QRectF frameOf(const IndexPath &path) const = 0;
    /// What a pinned header hides of the rows at the top.
    virtual qreal coveredTop(int) const { return 0; }
    /// Null when the source has no such row any more.
    virtual std::shared_ptr<ListCell> makeCell(const IndexPath &path) = 0;
    virtual std::shared_ptr<View> makeBand(const IndexPath &path) = 0;
    /// A cell is in its place, perhaps with other neighbours than before.
    virtual void placed(ListCell &, const IndexPath &) {}
    /// For what stands above and below all sections.
    virtual void placeEnds() {}
    virtual void selected(const IndexPath &path) = 0;

    std::shared_ptr<ListCell> cellAt(const IndexPath &path);
    /// Where a row stands, also one that is still far down.
    QRectF measuredFrameOf(const IndexPath &path);
    /// What a cell needs at the list's width. Those made only for this are kept for the next time.
    qreal fittingHeight(const std::function<std::shared_ptr<ListCell>()> &make);
    void layoutSubviews() override;
    void didScroll() override;

private:
    friend class ListCell;
    class Layer;
    using Cells = std::vector<std::shared_ptr<ListCell>>;

    void tapped(const ListCell &cell);
    std::shared_ptr<ListCell> takeFree(const QString &identifier);
    void prepare(ListCell &cell, const QString &identifier) const;

    void refill();
    void show();
    void showCells();
    void showCell(const Place &place);
    void showBands();
    void retire(const std::shared_ptr<ListCell> &cell);
    void retireAll();
    void hideFree();
    void dropBands(const std::function<bool(int section)> &which);
    bool fits(const ListChanges &changes, const std::vector<int> &before) const;
    void move(const ListChanges &changes, std::function<void()> done);
    Cells rearrange(const ListChanges &changes);
    void finishMove(const Cells &gone);

    std::shared_ptr<Layer> rows_, bands_;
    std::map<IndexPath, std::shared_ptr<ListCell>> cells_;
    std::map<IndexPath, std::shared_ptr<View>> headersAndFooters_;
    Cells free_;                     // to show other rows
    Cells rulers_;                   // that only fittingHeight() uses
    std::optional<IndexPath> asked_; // the row for which the source is asked for a cell right now
    qreal measuredWidth_ = -1;
    bool stale_ = true; // the source has to be asked for everything again
    bool showing_ = false, selectable_ = true;
    /// Movements under way: rows that slide out of sight must last until they are over.
    int moving_ = 0;
};
