#pragma once

#include "platform/Control.h"
#include "platform/Image.h"

/// The bubble above a marker of the map. With an action it shows that it leads on.
class MapCallout : public Control
{
public:
    explicit MapCallout(const QString &title, const QString &subtitle = {}, std::function<void()> action = {});

protected:
    void draw(QPainter &painter) override;
};
