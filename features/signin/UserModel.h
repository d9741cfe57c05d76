#pragma once

#include <QString>

/// What the three steps of a password recovery have gathered.
struct UserModel
{
    QString idNumber, name;
    QString phoneCode;
    QString password; // the new one
};
