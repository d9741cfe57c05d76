#pragma once

#include "platform/TextLayout.h"
#include "platform/View.h"

#include <QMarginsF>

/// Text that is only read. One line, ending in "…", unless told otherwise.
class Label : public View
{
public:
    explicit Label(const QRectF &frame = {}, const QString &text = {});

    QString text() const;
    void setText(const QString &text);
    /// Text whose parts look different.
    void setRuns(std::vector<TextRun> runs);

    const QFont &font() const { return style_.font; }
    void setFont(const QFont &font);
    void setTextColor(const QColor &color);
    void setAlignment(Qt::Alignment horizontal);
    /// 0 wraps over as many lines as the text takes.
    void setMaxLines(int lines);
    void setLineSpacing(qreal points);
    void setInsets(const QMarginsF &insets);
    /// Keeps the text at the top edge instead of in the middle.
    void setAlignsTop(bool top);
    /// Draws smaller letters, down to this share of their size, before it cuts text off.
    void setMinimumScale(qreal scale);
    void setUnderlined(bool underlined);

    QSizeF sizeThatFits(const QSizeF &available) const override;
    QString readableText() const override { return text(); }

protected:
    void draw(QPainter &painter) override;

private:
    TextStyle fittingStyle(const QSizeF &room) const;

    std::vector<TextRun> runs_;
    TextStyle style_;
    QMarginsF insets_;
    qreal minimumScale_ = 1;
    bool alignsTop_ = false;
};
