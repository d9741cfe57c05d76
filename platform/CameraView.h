#pragma once

#include "platform/ImageView.h"
#include "platform/Timer.h"

class QmlItem;

/// Where QIRO_CAMERA is set, a picture file of that name is what the camera sees; without such a file there is none.
bool hasCamera();

/// What the camera sees now, and in image() to be read. The camera works while there is such a view.
class CameraView : public ImageView
{
public:
    explicit CameraView(const QRectF &frame = {});
    ~CameraView() override;

private:
    void readFile();

    std::unique_ptr<QmlItem> camera_;
    Timer reading_;
    QDateTime fileTime_;
};
