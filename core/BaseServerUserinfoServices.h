#pragma once

#include "core/BaseBuffer.h"
#include "core/BaseServer.h"

// The account record as the platform has it now. A ticket with loadCache gets the last one, however old.
struct BaseServerUserinfoServices : BufferService<"/userinfo/basic", BaseUserLoginResultDataUserInfo>
{
    // After a change of the account. The kept record stays until the next answer.
    static void needToCleanTableData() { BaseBuffer::setExpired<Data>(true); }
};
