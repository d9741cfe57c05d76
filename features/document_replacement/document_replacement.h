// New plates, a new permit, a new inspection sticker. What other rooms and features may use.
#pragma once

#include "core/SessionRecords.h"
#include "ui/BusinessStyle.h"

class BaseViewController;

struct Replacement
{
    BusinessStyle style = {};
    vehsData vehicle;
    QJsonObject check; // the data with which the server allowed it
};
/// The form of a replacement, once the vehicle has been confirmed.
void fillInReplacement(BaseViewController &from, const Replacement &replacement);
