#pragma once

#include "platform/View.h"

/// One dot a page; the current one stands out. A single page has none.
class PageControl : public View
{
public:
    explicit PageControl(const QRectF &frame = {}, int pages = 0);

    int pages() const { return pages_; }
    void setPages(int pages);
    int current() const { return current_; }
    void setCurrent(int page);
    void setColors(const QColor &dot, const QColor &currentDot);

protected:
    void draw(QPainter &painter) override;

private:
    int pages_, current_ = 0;
    QColor dot_ = Qt::white, currentDot_ = Qt::darkGray;
};
