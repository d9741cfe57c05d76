#pragma once

#include <QColor>
#include <QFont>
#include <QPointF>
#include <QSizeF>
#include <QString>

#include <memory>
#include <vector>

class QPainter;
class QTextLayout;

/// The phone's font; sizes are in points of the screen.
QFont systemFont(qreal size, bool bold = false);

/// How far below the top of its line a text stands.
qreal baselineOf(const QFont &font);

/// The room that a text takes when it is wrapped at the width, at least one line high.
QSizeF textSize(const QString &text, const QFont &font, qreal width = 1e6);

/// A stretch of text with a look of its own; what is unset comes from the label.
struct TextRun
{
    QString text;
    QColor color;
    qreal size = 0;
    bool bold = false;
    bool underline = false;
};

struct TextStyle
{
    QFont font = systemFont(17);
    QColor color = Qt::black;
    Qt::Alignment alignment = Qt::AlignLeft;
    int maxLines = 0; // 0: as many as it takes
    qreal lineSpacing = 0;
};

/// Text broken into lines. What does not fit ends in "…".
class TextLayout
{
public:
    TextLayout(const std::vector<TextRun> &runs, const TextStyle &style, qreal width);
    ~TextLayout();

    /// The room that the lines take; the width is that of the longest.
    QSizeF size() const { return size_; }
    bool isTruncated() const { return truncated_; }
    void draw(QPainter &painter, const QPointF &topLeft) const;

private:
    int breakLines(const std::vector<TextRun> &runs);

    TextStyle style_;
    qreal width_;
    std::unique_ptr<QTextLayout> lines_;
    QSizeF size_;
    bool truncated_ = false;
};
