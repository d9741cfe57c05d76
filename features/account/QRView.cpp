#include "features/account/QRView.h"

#include "platform/ImageView.h"
#include "platform/Label.h"

#include <QPainter>
#include <QPainterPath>

QRView::QRView(const QRectF &frame, const QRectF &transparentRect) : View(frame), transparentRect_(transparentRect)
{
    setTouchable(false);
    setNeedsDisplay();
    const auto hint =
        add<Label>(QRectF(0, transparentRect.bottom() + 20, width(), 30), "将二维码放入框内，即可自动扫描");
    hint->setFont(systemFont(14));
    hint->setTextColor(Qt::white);
    hint->setAlignment(Qt::AlignHCenter);

    qrLine_ = add<ImageView>(QRectF(transparentRect.topLeft(), QSizeF(transparentRect.width(), 2)),
                             Image::named("qr_scan_line"));
    qrLine_->setContentMode(ContentMode::AspectFill);
    moving_ = Timer::every(0.02, [this] { moveLine(); });
}

void QRView::moveLine()
{
    const qreal lowest = transparentRect_.bottom() - 3;
    qrLine_->setTop(qrLine_->top() >= lowest ? transparentRect_.top() + 1 : qrLine_->top() + 1);
}

void QRView::draw(QPainter &painter)
{
    QPainterPath around;
    around.addRect(bounds());
    around.addRect(transparentRect_);
    painter.fillPath(around, QColor(27, 27, 27, 191));
    painter.setBrush(Qt::NoBrush);
    painter.setPen(QPen(Qt::white, 0.8));
    painter.drawRect(transparentRect_);
    drawCorners(painter);
}

void QRView::drawCorners(QPainter &painter) const
{
    constexpr qreal arm = 15, inside = 0.7;
    const QRectF window = transparentRect_.adjusted(inside, inside, -inside, -inside);
    painter.setPen(QPen(QColor(83, 239, 111), 2));
    for (const auto &[corner, x, y] :
         {std::tuple(window.topLeft(), 1, 1), std::tuple(window.topRight(), -1, 1),
          std::tuple(window.bottomLeft(), 1, -1), std::tuple(window.bottomRight(), -1, -1)})
        painter.drawPolyline(QPolygonF{corner + QPointF(0, y * arm), corner, corner + QPointF(x * arm, 0)});
}
