#pragma once

#include "platform/ListView.h"

/// An item of a grid: a view with whatever the screen puts in. It doesn't light up unless told to.
class GridCell : public ListCell
{
public:
    GridCell() { setSelectionStyle(SelectionStyle::None); }
};

/// Says what a grid shows. Its words differ from those of a table, so that one screen can have both.
class GridSource
{
public:
    virtual ~GridSource() = default;
    virtual int numberOfItemSections() { return 1; }
    virtual int numberOfItems(int section) = 0;
    virtual std::shared_ptr<GridCell> cellForItem(const IndexPath &path) = 0;
    /// An empty size takes the grid's own item size.
    virtual QSizeF sizeForItem(const IndexPath &) { return {}; }
    /// The room before the items of a section, in the direction of scrolling.
    virtual qreal itemHeaderHeight(int /*section*/) { return 0; }
    virtual std::shared_ptr<View> itemHeaderView(int /*section*/) { return nullptr; }
    virtual void didSelectItem(const IndexPath &) {}

protected:
    GridSource() = default;
    GridSource(const GridSource &) = delete;
    GridSource &operator=(const GridSource &) = delete;

private:
    friend class GridView;
    /// Owns nothing: a list that holds it weakly notices when the source has gone.
    const std::shared_ptr<GridSource> self_{this, [](GridSource *) {}};
};

/// Items side by side, as many as fit, then the next line. Scrolling sideways its lines are columns.
/// To pose as endless a pager shows its items in many sections and starts in the middle one.
class GridView : public ListView
{
public:
    explicit GridView(const QRectF &frame = {}, Qt::Orientation scrolling = Qt::Vertical);

    void setSource(GridSource *source);
    void setItemSize(const QSizeF &size);
    /// The least gap between items of a line, and the gap between lines.
    void setSpacing(qreal items, qreal lines);

    /// The cell of an item that shows now, or null.
    std::shared_ptr<GridCell> cellForItem(const IndexPath &path);

protected:
    void measure() override;
    std::vector<int> shape() const override;
    std::vector<Place> cellsIn(const QRectF &area) const override;
    std::vector<Place> bandsIn(const QRectF &area) const override;
    QRectF frameOf(const IndexPath &path) const override;
    std::shared_ptr<ListCell> makeCell(const IndexPath &path) override;
    std::shared_ptr<View> makeBand(const IndexPath &path) override;
    void selected(const IndexPath &path) override;

private:
    struct Section
    {
        QRectF area, header;
        std::vector<QRectF> items;
    };

    Section layOut(GridSource &source, int index, qreal start) const;
    /// Turns sizes and rectangles between the screen's directions and "along the line, along the scrolling".
    template<class Shape>
    Shape turned(const Shape &shape) const;
    bool hasItem(GridSource &source, const IndexPath &path) const;

    Qt::Orientation scrolling_;
    std::weak_ptr<GridSource> source_;
    std::vector<Section> sections_;
    QSizeF itemSize_ = {50, 50};
    qreal itemGap_ = 10, lineGap_ = 10;
};
