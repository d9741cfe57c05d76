#pragma once

#include <QQuickItem>

class View;

/// The scene-graph side of a view. Only this room knows it.
class ViewItem : public QQuickItem
{
public:
    explicit ViewItem(View &view);

    /// Where subviews live: this item, or the inner one that scrolling moves.
    QQuickItem *subviewParent() { return inner_ ? inner_ : this; }
    void setSubviewOffset(const QPointF &offset);
    void redraw();

protected:
    QSGNode *updatePaintNode(QSGNode *node, UpdatePaintNodeData *) override;
    void updatePolish() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;

private:
    /// With a border or round corners, which a plain rectangle can't show.
    bool isShaped() const;
    /// The pieces in which a large view is painted: those near the screen, by column and row. A small one has a single
    /// piece.
    QRect wantedPieces() const;
    void watchScreen();
    /// A part of the view, as a picture.
    QImage paint(const QRectF &part, qreal pixelsPerPoint);

    View &view_;
    QQuickItem *inner_ = nullptr;
    QRect pieces_;
    bool stale_ = true, watches_ = false;
};
