#include "platform/ViewItem.h"

#include "platform/View.h"

#include <QPainter>
#include <QPainterPath>
#include <QQuickWindow>
#include <QSGImageNode>
#include <QSGRectangleNode>

namespace {

/// Graphics cards take no picture of more than 8192 pixels: what is higher than this is drawn in pieces.
constexpr qreal pieceHeight = 2000;

/// A plain background is a rectangle; whatever a rectangle can't show is a picture over it.
struct ViewNode : QSGNode
{
    QSGRectangleNode *plain = nullptr;
    std::vector<QSGImageNode *> pieces;

    template<class Node>
    void keep(Node *&node, bool wanted, const std::function<Node *()> &create)
    {
        if (wanted && !node) {
            node = create();
            if constexpr (std::is_same_v<Node, QSGRectangleNode>)
                prependChildNode(node);
            else
                appendChildNode(node);
        } else if (!wanted && node) {
            removeChildNode(node);
            delete std::exchange(node, nullptr);
        }
    }
};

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
    const bool shaped = view_.cornerRadius_ > 0 || view_.borderWidth_ > 0;

    node->keep<QSGRectangleNode>(node->plain, !shaped && view_.shownBackground_.alpha() > 0,
                                 [this] { return window()->createRectangleNode(); });
    if (node->plain) {
        node->plain->setRect(area);
        node->plain->setColor(view_.shownBackground_);
    }
    const auto texture = [this](const QRectF &part) {
        return window()->createTextureFromImage(paint(part, window()->effectiveDevicePixelRatio()),
                                                QQuickWindow::TextureHasAlphaChannel);
    };
    const auto pieces = shaped || view_.draws_ ? std::size_t(std::ceil(area.height() / pieceHeight)) : 0;
    node->pieces.resize(qMax(node->pieces.size(), pieces));
    for (std::size_t i = 0; i < node->pieces.size(); ++i) {
        const QRectF part = area.intersected({0, qreal(i) * pieceHeight, area.width(), pieceHeight});
        QSGImageNode *&piece = node->pieces[i];
        if (piece && i < pieces && stale_)
            piece->setTexture(texture(part));
        node->keep<QSGImageNode>(piece, i < pieces, [&] {
            QSGImageNode *picture = window()->createImageNode();
            picture->setOwnsTexture(true);
            picture->setFiltering(QSGTexture::Linear);
            // A picture that joins a scene without its texture crashes the software renderer.
            picture->setTexture(texture(part));
            picture->setRect(part);
            return picture;
        });
        if (piece)
            piece->setRect(part);
    }
    stale_ = false;
    return node;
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
}

void ViewItem::itemChange(ItemChange change, const ItemChangeData &data)
{
    if (change == ItemDevicePixelRatioHasChanged)
        redraw();
    QQuickItem::itemChange(change, data);
}
