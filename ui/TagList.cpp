#include "ui/TagList.h"

#include "platform/TextLayout.h"

#include <QPainter>

namespace {
constexpr qreal padding = 8, gap = 5, narrowest = 40;
}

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
        setTags({"正常"}, 0x71c50e);
    else if (status == 1)
        setTags({"待办"}, 0xf39800);
    else
        setTags({"逾期"}, 0xef5350);
}

void TagList::draw(QPainter &painter)
{
    const TextStyle style{.font = systemFont(13), .color = Qt::white, .maxLines = 1};
    std::vector<qreal> widths;
    qreal free = width();
    for (const QString &text : texts_) {
        const qreal wide = qMin(free, textSize(text, style.font).width() + 2 * padding);
        if (wide < narrowest && wide == free)
            break;
        widths.push_back(wide);
        free -= wide + gap;
    }

    qreal left = free + gap;
    for (qsizetype i = 0; const qreal wide : widths) {
        painter.setPen(Qt::NoPen);
        painter.setBrush(color_);
        painter.drawRoundedRect(QRectF(left, 0, wide, height()), 4, 4);
        const TextLayout text({{.text = texts_[i++]}}, style, wide - 2 * padding);
        text.draw(painter, {left + padding, (height() - text.size().height()) / 2});
        left += wide + gap;
    }
}
