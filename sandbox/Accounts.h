#pragma once

#include "core/SessionRecords.h"

namespace sandbox {

struct Account
{
    QString password;
    BaseUserLoginResultDataUserInfo record;
    int failures = 0; // sign-ins refused in a row
};

// By identity number. Password of all: Qiro2024
struct Accounts
{
    Accounts();

    QMap<QString, Account> byId;
};

} // namespace sandbox
