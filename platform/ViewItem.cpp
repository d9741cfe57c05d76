#include "platform/ViewItem.h"

#include "platform/View.h"

#include <QPainter>
#include <QPainterPath>
#include <QQuickWindow>
#include <QSGImageNode>
#include <QSGRectangleNode>

namespace {

/// A plain background is a rectangle; whatever a rectangle can't show is a picture over it.
struct ViewNode : QSGNode
{
    QSGRectangleNode *plain = nullptr;
    QSGImageNode *picture = nullptr;

    template<class Node>
    void keep(Node *&node, bool wanted, const std::function<Node *()> &create)
    {
        if (wanted && !node) {
            node = create();
            appendChildNode(node);
        } else if (!wanted && node) {
            removeChildNode(node);
            delete std::exchange(node, nullptr);
        }
    }
};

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
    const auto texture = [this] {
        stale_ = false;
        return window()->createTextureFromImage(paint(window()->effectiveDevicePixelRatio()),
                                                QQuickWindow::TextureHasAlphaChannel);
    };
    node->keep<QSGImageNode>(node->picture, shaped || view_.draws_, [&] {
        QSGImageNode *picture = window()->createImageNode();
        picture->setOwnsTexture(true);
        picture->setFiltering(QSGTexture::Linear);
        // A picture that joins a scene without its texture crashes the software renderer.
        picture->setTexture(texture());
        picture->setRect(area);
        return picture;
    });
    if (node->picture) {
        if (stale_)
            node->picture->setTexture(texture());
        node->picture->setRect(area);
    }
    return node;
}

QImage ViewItem::paint(qreal pixelsPerPoint)
{
    const QSize pixels = (size() * pixelsPerPoint).toSize().expandedTo({1, 1});
    QImage image(pixels, QImage::Format_ARGB32_Premultiplied);
    image.setDevicePixelRatio(pixelsPerPoint);
    image.fill(Qt::transparent);

    QPainter painter(&image);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform | QPainter::TextAntialiasing);
    const qreal radius = qMin(view_.cornerRadius_, qMin(width(), height()) / 2);
    const qreal border = view_.borderWidth_;
    if (radius > 0 || border > 0) {
        const QRectF outline = boundingRect().adjusted(border / 2, border / 2, -border / 2, -border / 2);
        painter.setPen(border > 0 ? QPen(view_.borderColor_, border) : QPen(Qt::NoPen));
        painter.setBrush(view_.shownBackground_);
        const qreal inner = qMax(0.0, radius - border / 2);
        painter.drawRoundedRect(outline, inner, inner);
    }
    if (view_.draws_) {
        if (radius > 0 && view_.clips_) {
            QPainterPath corners;
            corners.addRoundedRect(boundingRect(), radius, radius);
            painter.setClipPath(corners);
        }
        painter.setPen(Qt::black);
        painter.setBrush(Qt::NoBrush);
        view_.draw(painter);
    }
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
