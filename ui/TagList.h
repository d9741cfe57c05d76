#pragma once

#include "platform/View.h"

#include <QStringList>

/// Words on coloured tags in one row that ends at the right edge. What does not fit is cut off.
class TagList : public View
{
public:
    explicit TagList(const QRectF &frame);

    void setTags(const QStringList &texts, const QColor &color);
    /// The state of one thing to do: 0 nothing to do, 1 due, else overdue.
    void setStatus(int status);

    QString readableText() const override { return texts_.join(' '); }

protected:
    void draw(QPainter &painter) override;

private:
    QStringList texts_;
    QColor color_;
};
