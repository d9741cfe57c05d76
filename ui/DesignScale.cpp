#include "ui/DesignScale.h"

#include "platform/Screen.h"

DesignScale::DesignScale(const QSizeF &applicationFrame)
{
    constexpr QSizeF design(320, 548);
    if (applicationFrame.height() < design.height())
        return;
    x_ = applicationFrame.width() / design.width();
    y_ = applicationFrame.height() / design.height();
}

DesignScale DesignScale::ofScreen()
{
    return DesignScale(Screen::main().applicationFrame().size());
}
