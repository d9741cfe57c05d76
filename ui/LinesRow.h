#pragma once

#include "platform/TableCell.h"

/// "决定书编号：" and what follows it. Parts of the value may have colours of their own.
struct CaptionedLine
{
    CaptionedLine(const QString &text, const QString &plain);
    CaptionedLine(const QString &text, std::vector<TextRun> parts) : caption(text), value(std::move(parts)) {}

    QString caption;
    std::vector<TextRun> value;
};

/// Captions in one column, their values in the next, over as many lines as they need.
class CaptionedLines : public View
{
public:
    explicit CaptionedLines(const QRectF &frame = {});

    void setLines(std::vector<CaptionedLine> lines);
    QSizeF sizeThatFits(const QSizeF &available) const override;
    QString readableText() const override;

protected:
    void draw(QPainter &painter) override;

private:
    /// Tells where each text goes, and the height of all.
    qreal place(qreal width, const std::function<void(const TextLayout &text, const QPointF &at)> &put) const;

    std::vector<CaptionedLine> lines_;
};

/// The row of a record: a fine, a violation, an order. With a picture in imageView(), a mark of choice perhaps, the
/// lines stand beside it. Let the table find its height.
class LinesRow : public TableCell
{
public:
    LinesRow();

    void setLines(std::vector<CaptionedLine> lines);
    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    QRectF room(const QSizeF &row) const;

    std::shared_ptr<CaptionedLines> lines_;
};

/// One that is only read.
std::shared_ptr<LinesRow> linesRow(std::vector<CaptionedLine> lines);
