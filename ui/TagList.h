#pragma once

#include "platform/View.h"

#include <QStringList>

/// Words on coloured tags, in rows that end at the right edge.
class TagList : public View
{
public:
    explicit TagList(const QRectF &frame);

    void setTags(const QStringList &texts, const QColor &color);
    /// The state of one thing to do: 0 nothing to do, 1 due, else overdue.
    void setStatus(int status);

    QSizeF sizeThatFits(const QSizeF &available) const override;
    QString readableText() const override { return texts_.join(' '); }

protected:
    void draw(QPainter &painter) override;

private:
    /// Where each tag stands in a list of this width.
    QList<QRectF> places(qreal width) const;

    QStringList texts_;
    QColor color_;
};
