#include "core/Reminders.h"

int reminderState(const QList<serviceMessagesData> &reminders, QStringView business)
{
    int state = 0;
    for (const serviceMessagesData &reminder : reminders)
        if (reminder.ywlx == business)
            state = reminder.ywzt == u"1" ? 1 : reminder.ywzt == u"2" ? 2 : 0;
    return state;
}
