#pragma once

#include "platform/View.h"

#include <QTimer>

/// The strip with the clock at the top of the glass.
class StatusBar : public View
{
public:
    StatusBar();
    void setLight(bool light);

protected:
    void draw(QPainter &painter) override;

private:
    bool light_ = true;
    QTimer minute_;
};
