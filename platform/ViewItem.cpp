#include "platform/ViewItem.h"

#include "platform/View.h"

#include <QPainter>
#include <QPainterPath>
#include <QQuickWindow>
#include <QSGImageNode>
#include <QSGRectangleNode>

#include <map>

namespace {

/// Graphics cards take no picture of more than 8192 pixels: what is larger than this is drawn in pieces.
constexpr qreal pieceSide = 2000;
constexpr qreal ahead = 300; // how far beyond the screen they are there before they are seen

/// A plain background is a rectangle; whatever a rectangle can't show is a picture over it. The software renderer finds
/// the place of what is added later only below a node with a matrix.
struct ViewNode : QSGTransformNode
{
    std::unique_ptr<QSGRectangleNode> plain;
    std::map<std::pair<int, int>, std::unique_ptr<QSGImageNode>> pieces;
};

/// The software renderer reckons in whole points. Of an opaque rectangle it forgets an edge between two of them, or
/// between two pixels: such a one must not count as quite opaque. Large ones may, as to blend them takes long.
bool hasFineEdges(const QSizeF &size, qreal pixelsPerPoint)
{
    constexpr qreal large = 200;
    return size != size.toSize() || (pixelsPerPoint != std::round(pixelsPerPoint) && size.height() < large);
}

/// Smoothly, which a clip path would not.
void cutCorners(QPainter &painter, const QRectF &area, qreal radius)
{
    QPainterPath outside;
    outside.addRect(area);
    outside.addRoundedRect(area, radius, radius);
    painter.setCompositionMode(QPainter::CompositionMode_DestinationOut);
    painter.fillPath(outside, Qt::black);
    painter.setCompositionMode(QPainter::CompositionMode_SourceOver);
}

} // namespace

ViewItem::ViewItem(View &view) : view_(view)
{
    setTransformOrigin(Center);
}

void ViewItem::setSubviewOffset(const QPointF &offset)
{
    if (!inner_) {
        inner_ = new QQuickItem(this);
        for (QQuickItem *child : childItems())
            if (child != inner_)
                child->setParentItem(inner_);
    }
    inner_->setPosition(offset);
}

void ViewItem::redraw()
{
    stale_ = true;
    setFlag(ItemHasContents);
    update();
}

QSGNode *ViewItem::updatePaintNode(QSGNode *old, UpdatePaintNodeData *)
{
    const QRectF area = boundingRect();
    if (area.isEmpty()) {
        delete old;
        return nullptr;
    }
    auto *node = old ? static_cast<ViewNode *>(old) : new ViewNode;
    bool hasGrown = false;
    if (isShaped() || view_.shownBackground_.alpha() == 0) {
        node->plain.reset();
    } else if (!node->plain) {
        node->plain.reset(window()->createRectangleNode());
        node->prependChildNode(node->plain.get());
        hasGrown = true;
    }
    if (node->plain) {
        node->plain->setRect(area);
        QColor color = view_.shownBackground_;
        if (hasFineEdges(area.size(), window()->effectiveDevicePixelRatio()))
            color.setAlpha(qMin(color.alpha(), 254));
        node->plain->setColor(color);
    }
    const auto texture = [this](const QRectF &part) {
        return window()->createTextureFromImage(paint(part, window()->effectiveDevicePixelRatio()),
                                                QQuickWindow::TextureHasAlphaChannel);
    };
    pieces_ = wantedPieces();
    std::erase_if(node->pieces,
                  [this](const auto &piece) { return !pieces_.contains(piece.first.first, piece.first.second); });
    for (int column = pieces_.left(); column <= pieces_.right(); ++column)
        for (int row = pieces_.top(); row <= pieces_.bottom(); ++row) {
            const QRectF part = area.intersected({column * pieceSide, row * pieceSide, pieceSide, pieceSide});
            auto &piece = node->pieces[{column, row}];
            const bool isNew = !piece;
            if (isNew) {
                piece.reset(window()->createImageNode());
                piece->setOwnsTexture(true);
                piece->setFiltering(QSGTexture::Linear);
            }
            if (isNew || stale_)
                piece->setTexture(texture(part));
            piece->setRect(part);
            if (isNew) // not before it has its texture, without which the software renderer crashes
                node->appendChildNode(piece.get());
            hasGrown |= isNew;
        }
    // The software renderer draws nothing that joins a node it knows, until that node counts as new itself.
    if (old && hasGrown)
        node->markDirty(QSGNode::DirtyNodeAdded);
    stale_ = false;
    return node;
}

bool ViewItem::isShaped() const
{
    return view_.cornerRadius_ > 0 || view_.borderWidth_ > 0;
}

QRect ViewItem::wantedPieces() const
{
    if (!isShaped() && !view_.draws_)
        return {};
    QRectF wanted = boundingRect();
    if (wanted.width() > pieceSide || wanted.height() > pieceSide)
        wanted &= mapRectFromScene(QRectF(QPointF(), window()->size()).adjusted(-ahead, -ahead, ahead, ahead));
    if (wanted.isEmpty())
        return {};
    const auto index = [](qreal place) { return int(place / pieceSide); };
    return {QPoint(index(wanted.left()), index(wanted.top())),
            QPoint(qCeil(wanted.right() / pieceSide) - 1, qCeil(wanted.bottom() / pieceSide) - 1)};
}

/// Whatever moves it, a large view must notice that another part of it comes near.
void ViewItem::watchScreen()
{
    watches_ = true;
    connect(window(), &QQuickWindow::afterAnimating, this, [this] {
        if (!window()) // it has been taken out
            return;
        if (const QRect wanted = wantedPieces(); wanted != std::exchange(pieces_, wanted))
            update();
    });
}

QImage ViewItem::paint(const QRectF &part, qreal pixelsPerPoint)
{
    const QSize pixels = (part.size() * pixelsPerPoint).toSize().expandedTo({1, 1});
    QImage image(pixels, QImage::Format_ARGB32_Premultiplied);
    image.setDevicePixelRatio(pixelsPerPoint);
    image.fill(Qt::transparent);

    QPainter painter(&image);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform | QPainter::TextAntialiasing);
    painter.translate(-part.topLeft());
    const qreal radius = qMin(view_.cornerRadius_, qMin(width(), height()) / 2);
    const qreal border = view_.borderWidth_;
    const QRectF outline = boundingRect().adjusted(border / 2, border / 2, -border / 2, -border / 2);
    const qreal inner = qMax(0.0, radius - border / 2);
    const auto drawOutline = [&](const QPen &pen, const QBrush &brush) {
        painter.setPen(pen);
        painter.setBrush(brush);
        painter.drawRoundedRect(outline, inner, inner);
    };
    if (radius > 0 || border > 0)
        drawOutline(Qt::NoPen, view_.shownBackground_);
    if (view_.draws_) {
        painter.save();
        painter.setPen(Qt::black);
        painter.setBrush(Qt::NoBrush);
        view_.draw(painter);
        painter.restore();
        if (radius > 0 && view_.clips_)
            cutCorners(painter, boundingRect(), radius);
    }
    if (border > 0)
        drawOutline(QPen(view_.borderColor_, border), Qt::NoBrush);
    return image;
}

void ViewItem::updatePolish()
{
    view_.layoutIfNeeded();
    if (!watches_ && (width() > pieceSide || height() > pieceSide))
        watchScreen();
}

void ViewItem::itemChange(ItemChange change, const ItemChangeData &data)
{
    if (change == ItemDevicePixelRatioHasChanged)
        redraw();
    QQuickItem::itemChange(change, data);
}
