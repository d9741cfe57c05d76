#include "platform/IconBadge.h"

#include <QGuiApplication>

static int shown = 0;

void setIconBadge(int number)
{
    shown = number;
#if QT_VERSION >= QT_VERSION_CHECK(6, 5, 0)
    qGuiApp->setBadgeNumber(number);
#endif
}

int iconBadge()
{
    return shown;
}
