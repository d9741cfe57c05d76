// Businesses of a vehicle: plates, permit, sticker, inspection, contact details. What other rooms and features may use.
#pragma once

#include "ui/BusinessStyle.h"

#include <QString>

class BaseViewController;

/// Lets the user choose the vehicle for the business of this style, under this title. Without any it leads to binding
/// one.
void openVehicleBusiness(BaseViewController &from, BusinessStyle style, const QString &title);
