#pragma once

#include "platform/Movement.h"

class Button;
class Label;

/// Penalty points as a ring: full at none of them, empty at all twelve. The number in its middle follows the ring.
class UICZLProgressViewRing : public View
{
public:
    UICZLProgressViewRing(const QRectF &frame, const QString &title, const QString &unit);

    double progress() const { return progress_; }
    /// From 0 to 1, over the time. Below 0, with more than twelve points, the ring stays empty and the number goes on.
    /// `done` runs once it is there, also where it was there before; a later call takes its place.
    void setProgress(double progress, double seconds = 0, std::function<void()> done = {});

    /// Nobody knows the points.
    void clear();

    /// Of the ring's full part and of the number.
    void setPrimaryColor(const QColor &color);
    void setSecondaryColor(const QColor &color);
    void setRingWidth(qreal width);
    /// A tap on the title below the number.
    void onTitleTap(std::function<void()> action);

protected:
    void draw(QPainter &painter) override;

private:
    void show(double progress);

    QString unit_;
    std::shared_ptr<Label> number_;
    std::shared_ptr<Button> title_;
    QColor primary_, secondary_;
    qreal ringWidth_ = 15;
    double progress_ = 0;
    Movement movement_;
};
