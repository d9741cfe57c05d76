// Businesses of the driving licence: renewal, replacement, extension. What other rooms and features may use.
#pragma once

#include "ui/BusinessStyle.h"

class BaseViewController;

/// Asks whether the business of this style may begin, and leads through its notice to its first screen. Without a
/// licence it leads to binding one.
void enterLicenceBusiness(BaseViewController &from, BusinessStyle style);

/// Where a photo for the licence is sent in, or how that gets on.
void openLicencePhoto(BaseViewController &from);
