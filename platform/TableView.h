#pragma once

#include "platform/Button.h"
#include "platform/ListView.h"
#include "platform/TableCell.h"

enum class TableStyle {
    Plain,  ///< headers stay at the top while their section passes below
    Grouped ///< sections stand apart on a grey ground
};

/// Says what a table shows. A screen derives from it; one with two tables keeps a small source for each.
/// A table whose source is gone shows nothing new and asks nobody.
class TableSource
{
public:
    virtual ~TableSource() = default;
    /// A height that the table finds by itself: of headers and footers from their view or title, of a row by filling a
    /// cell and asking it, at every reload. Far down it is guessed until the row comes near.
    static constexpr qreal automatic = -1;
    /// The one height that the table has for its rows.
    static constexpr qreal standard = -2;

    virtual int numberOfSections() { return 1; }
    virtual int numberOfRows(int section) = 0;
    /// Take the cell from the table's dequeue(), or keep it: a form may own its rows.
    virtual std::shared_ptr<TableCell> cellForRow(const IndexPath &path) = 0;
    virtual qreal heightForRow(const IndexPath &) { return standard; }

    /// A section has as much room above and below its rows as these say, whatever stands in it.
    virtual qreal headerHeight(int /*section*/) { return automatic; }
    virtual qreal footerHeight(int /*section*/) { return automatic; }
    virtual std::shared_ptr<View> headerView(int /*section*/) { return nullptr; }
    virtual std::shared_ptr<View> footerView(int /*section*/) { return nullptr; }
    virtual QString headerTitle(int /*section*/) { return {}; }
    virtual QString footerTitle(int /*section*/) { return {}; }

    virtual void didSelectRow(const IndexPath &) {}

    /// Rows that can be deleted show a button when they are pushed to the left.
    virtual bool canDelete(const IndexPath &) { return false; }
    /// The button reads "删除" unless this gives it another title or picture.
    virtual void prepareDeleteButton(Button &, const IndexPath &) {}
    /// The button was pressed. The row stays until the source says otherwise.
    virtual void didDelete(const IndexPath &) {}

protected:
    TableSource() = default;
    TableSource(const TableSource &) = delete;
    TableSource &operator=(const TableSource &) = delete;

private:
    friend class TableView;
    /// Owns nothing: a list that holds it weakly notices when the source has gone.
    const std::shared_ptr<TableSource> self_{this, [](TableSource *) {}};
};

class TableView : public ListView
{
public:
    explicit TableView(const QRectF &frame = {}, TableStyle style = TableStyle::Plain);
    ~TableView() override;

    static QColor groupedBackground() { return {0xef, 0xef, 0xf4}; }

    void setSource(TableSource *source);
    /// The usual height of rows, and the least of those that find their own; 44 unless set.
    void setRowHeight(qreal height);

    /// A view above all sections, below all sections. It keeps its height; set it again after a change of that.
    void setHeader(std::shared_ptr<View> view);
    void setFooter(std::shared_ptr<View> view);

    void setSeparatorInset(qreal left);
    void setSeparatorColor(const QColor &color);
    void setSeparatorsHidden(bool hidden);

    /// The cell of a row that shows now, or null.
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path);
    QRectF frameForRow(const IndexPath &path);
    void insertRows(std::vector<IndexPath> paths, std::function<void()> done = {});
    void deleteRows(std::vector<IndexPath> paths, std::function<void()> done = {});
    void reloadRows(std::vector<IndexPath> paths, std::function<void()> done = {});
    void insertSections(std::vector<int> sections, std::function<void()> done = {});
    void deleteSections(std::vector<int> sections, std::function<void()> done = {});
    void reloadSections(std::vector<int> sections, std::function<void()> done = {});
    /// Slides a row that shows its delete button back.
    void closeDelete();

protected:
    void measure() override;
    bool measureDownTo(qreal bottom) override;
    std::vector<int> shape() const override;
    std::vector<Place> cellsIn(const QRectF &area) const override;
    std::vector<Place> bandsIn(const QRectF &area) const override;
    QRectF frameOf(const IndexPath &path) const override;
    qreal coveredTop(int section) const override;
    std::shared_ptr<ListCell> makeCell(const IndexPath &path) override;
    std::shared_ptr<View> makeBand(const IndexPath &path) override;
    void placed(ListCell &cell, const IndexPath &path) override;
    void placeEnds() override;
    void selected(const IndexPath &path) override;

private:
    struct Section
    {
        qreal top = 0, header = 0, footer = 0;
        /// Where each row begins, and at the end where the last one ends.
        std::vector<qreal> rows;
        qreal bottom() const { return rows.back() + footer; }
    };
    struct SwipedRow;

    bool hasRow(TableSource &source, const IndexPath &path) const;
    /// Whether the source has still as many rows as were measured.
    bool hasShape(TableSource &source) const;
    qreal topOfSections() const;
    void fitContent();
    void layOutFrom(TableSource &source, const IndexPath &first, qreal bottom);
    qreal rowHeight(TableSource &source, const IndexPath &path, bool isNear);
    qreal bandHeight(TableSource &source, int section, bool header) const;
    std::shared_ptr<View> title(int section, bool header) const;
    void replaceEnd(std::shared_ptr<View> &end, std::shared_ptr<View> view);
    void makeSwipeable(TableCell &cell);
    void beginSwipe(TableCell &cell);
    void showSwiped(qreal shift);
    void dropSwiped();

    TableStyle style_;
    std::weak_ptr<TableSource> source_;
    std::vector<Section> sections_;
    std::optional<IndexPath> firstGuess_; // from here on heights are as that of the last row that was measured
    qreal guess_ = 0;
    std::shared_ptr<View> header_, footer_;
    qreal rowHeight_ = 44, separatorInset_ = 15;
    QColor separatorColor_ = QColor(0xc8, 0xc7, 0xcc);
    bool separatorsHidden_ = false;
    std::unique_ptr<SwipedRow> swiped_;
};
