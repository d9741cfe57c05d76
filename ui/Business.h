#pragma once

#include "ui/BusinessStyle.h"

#include <QString>

/// What the platform and the app's texts call a business.
struct Business
{
    QString gnid; // its function id; variants may have others, known to their feature
    QString name;
    QString type = {}; // the `businessType` of its requests: "1" a vehicle's, "2" a licence's, or none
    QString noticeTitle = name + "业务须知";
};
const Business &businessOf(BusinessStyle style);
