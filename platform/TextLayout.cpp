#include "platform/TextLayout.h"

#include <QFontMetricsF>
#include <QPainter>
#include <QTextLayout>

namespace {

// CJK fonts of the desktop ask for half as much again as a phone gives a line.
constexpr qreal lineHeight = 1.2;
constexpr qreal baseline = 0.98;

// Breaking a book into lines for the few that show would hold up the screen.
constexpr qsizetype longestText = 20'000, longestLine = 1000;

qsizetype lengthOf(const std::vector<TextRun> &runs)
{
    qsizetype length = 0;
    for (const auto &run : runs)
        length += run.text.size();
    return length;
}

/// The first characters of a text, then the sign that there is more.
std::vector<TextRun> shortened(const std::vector<TextRun> &runs, qsizetype length)
{
    std::vector<TextRun> kept;
    for (TextRun run : runs) {
        run.text.truncate(length);
        length -= run.text.size();
        kept.push_back(std::move(run));
        if (length <= 0)
            break;
    }
    QString &end = kept.back().text;
    if (!end.isEmpty() && end.back().isHighSurrogate())
        end.chop(1);
    while (!end.isEmpty() && end.back().isSpace())
        end.chop(1);
    end += u'…';
    return kept;
}

QTextCharFormat formatOf(const TextRun &run, const QFont &base)
{
    QTextCharFormat format;
    QFont font = base;
    if (run.size > 0)
        font.setPixelSize(qMax(1, qRound(run.size)));
    font.setBold(base.bold() || run.bold);
    format.setFont(font);
    format.setFontUnderline(run.underline);
    if (run.color.isValid())
        format.setForeground(run.color);
    return format;
}

} // namespace

QFont systemFont(qreal size, bool bold)
{
    QFont font(QStringLiteral("Noto Sans CJK SC"));
    font.setPixelSize(qMax(1, qRound(size)));
    font.setBold(bold);
    return font;
}

qreal baselineOf(const QFont &font)
{
    return font.pixelSize() * baseline;
}

QSizeF textSize(const QString &text, const QFont &font, qreal width)
{
    TextStyle style;
    style.font = font;
    return TextLayout({{text}}, style, width).size();
}

TextLayout::TextLayout(const std::vector<TextRun> &all, const TextStyle &style, qreal width)
    : style_(style), width_(width)
{
    const qsizetype longest = style.maxLines > 0 ? qMin(longestText, style.maxLines * longestLine) : longestText;
    truncated_ = lengthOf(all) > longest;
    const std::vector<TextRun> beginning = truncated_ ? shortened(all, longest) : std::vector<TextRun>();
    const std::vector<TextRun> &runs = truncated_ ? beginning : all;
    const int wanted = breakLines(runs);
    if (style.maxLines <= 0 || wanted <= style.maxLines)
        return;
    truncated_ = true;
    qsizetype fits = 0, tooLong = lengthOf(runs);
    while (tooLong - fits > 1) {
        const qsizetype middle = (fits + tooLong) / 2;
        (breakLines(shortened(runs, middle)) <= style.maxLines ? fits : tooLong) = middle;
    }
    breakLines(shortened(runs, fits));
}

TextLayout::~TextLayout() = default;

int TextLayout::breakLines(const std::vector<TextRun> &runs)
{
    QString text;
    QList<QTextLayout::FormatRange> formats;
    for (const auto &run : runs) {
        formats.push_back({int(text.size()), int(run.text.size()), formatOf(run, style_.font)});
        text += run.text;
    }
    text.replace("\r\n", "\n").replace(u'\n', QChar::LineSeparator);

    lines_ = std::make_unique<QTextLayout>(text, style_.font);
    lines_->setFormats(formats);
    QTextOption option(style_.alignment);
    option.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
    lines_->setTextOption(option);

    qreal top = 0, widest = 0;
    int count = 0;
    lines_->beginLayout();
    for (QTextLine line = lines_->createLine(); line.isValid(); line = lines_->createLine(), ++count) {
        line.setLineWidth(width_);
        // The height follows the largest letters that stand in the line.
        qreal largest = text.isEmpty() ? style_.font.pixelSize() : 0;
        for (const auto &range : formats)
            if (range.start < line.textStart() + line.textLength() && range.start + range.length > line.textStart())
                largest = qMax(largest, qreal(range.format.font().pixelSize()));
        if (largest == 0)
            largest = style_.font.pixelSize();
        line.setPosition({0, top + largest * baseline - line.ascent()});
        top += largest * lineHeight + style_.lineSpacing;
        widest = qMax(widest, line.naturalTextWidth());
    }
    lines_->endLayout();
    if (count == 0)
        top = style_.font.pixelSize() * lineHeight;
    else
        top -= style_.lineSpacing;
    size_ = {std::ceil(widest), std::ceil(top)};
    return count;
}

void TextLayout::draw(QPainter &painter, const QPointF &topLeft) const
{
    painter.setPen(style_.color);
    lines_->draw(&painter, topLeft);
}
