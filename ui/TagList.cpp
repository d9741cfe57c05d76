#include "ui/TagList.h"

#include "platform/TextLayout.h"
#include "ui/Colors.h"

#include <QPainter>

namespace {

constexpr qreal high = 21, padding = 8, gap = 5;

TextStyle tagStyle()
{
    return {.font = systemFont(13), .color = Qt::white, .maxLines = 1};
}

} // namespace

TagList::TagList(const QRectF &frame) : View(frame)
{
    setTouchable(false);
}

void TagList::setTags(const QStringList &texts, const QColor &color)
{
    texts_ = texts;
    texts_.removeAll(QString());
    color_ = color;
    setNeedsDisplay();
}

void TagList::setStatus(int status)
{
    if (status == 0)
        setTags({"正常"}, tagGreenColor());
    else if (status == 1)
        setTags({"待办"}, orangeColor());
    else
        setTags({"逾期"}, qiroRedColor());
}

QList<QRectF> TagList::places(qreal width) const
{
    QList<QRectF> places;
    qsizetype rowBegin = 0;
    qreal left = 0, top = 0;
    const auto endRow = [&] {
        for (; rowBegin < places.size(); ++rowBegin)
            places[rowBegin].translate(width - (left - gap), 0);
    };
    for (const QString &text : texts_) {
        const qreal wide = qMin(width, textSize(text, tagStyle().font).width() + 2 * padding);
        if (left > 0 && left + wide > width) {
            endRow();
            left = 0;
            top += high + gap;
        }
        places.append({left, top, wide, high});
        left += wide + gap;
    }
    endRow();
    return places;
}

QSizeF TagList::sizeThatFits(const QSizeF &available) const
{
    const auto tags = places(available.width());
    return {available.width(), tags.isEmpty() ? high : tags.last().bottom()};
}

void TagList::draw(QPainter &painter)
{
    for (qsizetype i = 0; const QRectF &tag : places(width())) {
        painter.setPen(Qt::NoPen);
        painter.setBrush(color_);
        painter.drawRoundedRect(tag, 4, 4);
        const TextLayout text({{.text = texts_[i++]}}, tagStyle(), tag.width() - 2 * padding);
        text.draw(painter, {tag.left() + padding, tag.center().y() - text.size().height() / 2});
    }
}
