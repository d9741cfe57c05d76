#include "ui/LinesRow.h"

#include "ui/Colors.h"
#include "ui/Text.h"

namespace {

constexpr qreal lineGap = 6, above = 10;
constexpr qreal mostForCaptions = 0.5; // of the width: the rest is for what they say

/// A colon keeps its own distance, and no caption needs none.
qreal gapAfter(const QString &caption)
{
    return caption.isEmpty() || caption.endsWith(u'：') ? 0 : 12;
}

TextStyle lineStyle()
{
    return {.font = systemFont(14), .color = darkBlackColor()};
}

} // namespace

CaptionedLine::CaptionedLine(const QString &text, const QString &plain)
    : CaptionedLine(text, std::vector<TextRun>{{.text = filterValidStr(plain)}})
{
}

CaptionedLines::CaptionedLines(const QRectF &frame) : View(frame)
{
    setTouchable(false);
    setNeedsDisplay();
}

void CaptionedLines::setLines(std::vector<CaptionedLine> lines)
{
    lines_ = std::move(lines);
    setNeedsDisplay();
}

qreal CaptionedLines::place(qreal width, const std::function<void(const TextLayout &, const QPointF &)> &put) const
{
    const TextStyle style = lineStyle();
    qreal column = 0;
    for (const CaptionedLine &line : lines_)
        column = qMax(column, std::ceil(textSize(line.caption, style.font).width()) + gapAfter(line.caption));
    column = qMin(column, std::floor(width * mostForCaptions));
    qreal top = 0;
    for (const CaptionedLine &line : lines_) {
        const TextLayout caption({{.text = line.caption}}, style, column + 1 - gapAfter(line.caption));
        const TextLayout value(line.value, style, qMax(1.0, width - column));
        put(caption, {0, top});
        put(value, {column, top});
        top += qMax(caption.size().height(), value.size().height()) + lineGap;
    }
    return qMax(0.0, top - lineGap);
}

QSizeF CaptionedLines::sizeThatFits(const QSizeF &available) const
{
    return {available.width(), place(available.width(), [](const TextLayout &, const QPointF &) {})};
}

void CaptionedLines::draw(QPainter &painter)
{
    place(width(), [&](const TextLayout &text, const QPointF &at) { text.draw(painter, at); });
}

QString CaptionedLines::readableText() const
{
    QStringList texts;
    for (const CaptionedLine &line : lines_) {
        texts << line.caption;
        for (const TextRun &part : line.value)
            texts.back() += part.text;
    }
    return texts.join('\n');
}

LinesRow::LinesRow() : lines_(contentView()->add<CaptionedLines>()) {}

void LinesRow::setLines(std::vector<CaptionedLine> lines)
{
    lines_->setLines(std::move(lines));
}

QRectF LinesRow::room(const QSizeF &row) const
{
    const QRectF texts = textRoom(row);
    return texts.adjusted(0, above, 0, -above);
}

QSizeF LinesRow::sizeThatFits(const QSizeF &available) const
{
    return {available.width(), lines_->sizeThatFits(room(available).size()).height() + 2 * above};
}

void LinesRow::layoutSubviews()
{
    TableCell::layoutSubviews();
    lines_->setFrame(room(bounds().size()));
}

std::shared_ptr<LinesRow> linesRow(std::vector<CaptionedLine> lines)
{
    auto row = make<LinesRow>();
    row->setLines(std::move(lines));
    row->setSelectionStyle(SelectionStyle::None);
    return row;
}
