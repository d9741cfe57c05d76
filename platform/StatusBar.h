#pragma once

#include "platform/View.h"

#include <QTimer>

/// The strip with the clock at the top of the glass.
class StatusBar : public View
{
public:
    StatusBar();

protected:
    void draw(QPainter &painter) override;

private:
    void beginMinute();

    QTimer minute_;
};
