// Screens are drawn up for a phone with 320 x 548 points below its status bar. On a frame at least that high, design
// points grow with it: horizontal ones with its width, vertical ones with its height. A lower frame takes them as they
// are.
#pragma once

#include <QRectF>

class DesignScale
{
public:
    explicit DesignScale(const QSizeF &applicationFrame);
    static DesignScale ofScreen();

    double x(double points) const { return points * x_; } // positions and widths
    double y(double points) const { return points * y_; } // positions and heights
    QSizeF size(double width, double height) const { return {x(width), y(height)}; }
    QRectF rect(double left, double top, double width, double height) const
    {
        return {x(left), y(top), x(width), y(height)};
    }

private:
    double x_ = 1, y_ = 1;
};
