#pragma once

#include "platform/Image.h"
#include "platform/Label.h"

/// The value at the right edge of a row, with a picture after it where the row can be changed.
class UIAccessoryLabel : public Label
{
public:
    explicit UIAccessoryLabel(const QRectF &frame);

    void setAccessoryImage(const Image &image);
    void setShowAccessoryImage(bool shown);

protected:
    void draw(QPainter &painter) override;

private:
    void makeRoom();

    Image accessory_;
    bool showsAccessory_ = true;
};
