#pragma once

#include "ui/BusinessStyle.h"

#include <QString>

class NavigationController;

/// What the platform and the app's texts call a business.
struct Business
{
    QString gnid; // its function id; variants may have others, known to their feature
    QString name;
    QString type = {}; // the `businessType` of its requests: "1" a vehicle's, "2" a licence's, or none
    QString noticeTitle = name + "业务须知";
};
const Business &businessOf(BusinessStyle style);

/// Past all forms, to the screen where businesses begin, such as the choice of a vehicle. Without one to the first.
void returnToBusinesses(NavigationController &navigation);
