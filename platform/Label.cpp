#include "platform/Label.h"

#include <QPainter>

Label::Label(const QRectF &frame, const QString &text) : View(frame), runs_{{text}}
{
    style_.maxLines = 1;
    setTouchable(false);
    setNeedsDisplay();
}

QString Label::text() const
{
    QString all;
    for (const auto &run : runs_)
        all += run.text;
    return all;
}

void Label::setText(const QString &text)
{
    if (runs_.size() == 1 && runs_.front().text == text && !runs_.front().color.isValid())
        return;
    setRuns({{.text = text, .underline = runs_.size() == 1 && runs_.front().underline}});
}

void Label::setRuns(std::vector<TextRun> runs)
{
    runs_ = std::move(runs);
    setNeedsDisplay();
}

void Label::setFont(const QFont &font)
{
    style_.font = font;
    setNeedsDisplay();
}

void Label::setTextColor(const QColor &color)
{
    style_.color = color;
    setNeedsDisplay();
}

void Label::setAlignment(Qt::Alignment horizontal)
{
    style_.alignment = horizontal;
    setNeedsDisplay();
}

void Label::setMaxLines(int lines)
{
    style_.maxLines = lines;
    setNeedsDisplay();
}

void Label::setLineSpacing(qreal points)
{
    style_.lineSpacing = points;
    setNeedsDisplay();
}

void Label::setInsets(const QMarginsF &insets)
{
    insets_ = insets;
    setNeedsDisplay();
}

void Label::setAlignsTop(bool top)
{
    alignsTop_ = top;
    setNeedsDisplay();
}

void Label::setMinimumScale(qreal scale)
{
    minimumScale_ = scale;
    setNeedsDisplay();
}

void Label::setUnderlined(bool underlined)
{
    for (auto &run : runs_)
        run.underline = underlined;
    setNeedsDisplay();
}

QSizeF Label::sizeThatFits(const QSizeF &available) const
{
    const qreal sides = insets_.left() + insets_.right();
    const QSizeF text = TextLayout(runs_, style_, qMax(1.0, available.width() - sides)).size();
    return text + QSizeF(sides, insets_.top() + insets_.bottom());
}

TextStyle Label::fittingStyle(const QSizeF &room) const
{
    TextStyle style = style_;
    const int smallest = qCeil(style_.font.pixelSize() * minimumScale_);
    for (int size = style_.font.pixelSize(); size > smallest; --size) {
        const TextLayout layout(runs_, style, room.width());
        if (!layout.isTruncated() && layout.size().height() <= room.height())
            break;
        style.font.setPixelSize(size - 1);
    }
    return style;
}

void Label::draw(QPainter &painter)
{
    const QRectF room = bounds().marginsRemoved(insets_);
    if (room.width() <= 0)
        return;
    TextStyle style = minimumScale_ < 1 ? fittingStyle(room.size()) : style_;
    // Lines below the edge would be cut through the middle: better the last whole one ends in "…".
    const int whole =
        qMax(1, int((room.height() + style.lineSpacing + 1) / (style.font.pixelSize() * 1.2 + style.lineSpacing)));
    style.maxLines = style.maxLines == 0 ? whole : qMin(style.maxLines, whole);
    const TextLayout layout(runs_, style, room.width());
    const qreal spare = alignsTop_ ? 0 : (room.height() - layout.size().height()) / 2;
    layout.draw(painter, {room.left(), room.top() + spare});
}
