#pragma once

#include "platform/Timer.h"
#include "platform/View.h"

class ImageView;

/// Lies over the camera's picture: dark around a window through which a line moves down.
class QRView : public View
{
public:
    QRView(const QRectF &frame, const QRectF &transparentRect);

protected:
    void draw(QPainter &painter) override;

private:
    void drawCorners(QPainter &painter) const;
    void moveLine();

    const QRectF transparentRect_;
    std::shared_ptr<ImageView> qrLine_;
    Timer moving_;
};
