#pragma once

#include "core/SessionRecords.h"

// How urgent a business (its function id, such as "1002") is for a vehicle or a licence: 0 normal, 1 due, 2 overdue.
// The last reminder of the business decides.
int reminderState(const QList<serviceMessagesData> &reminders, QStringView business);
