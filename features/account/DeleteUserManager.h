#pragma once

#include "core/BaseManager.h"

/// Ends the signed-in user's account, for good or until he enables it again. With a success this phone forgets him and
/// asks for a sign-in, whichever screen is open by then, and even if he has been signed out.
class DeleteUserManager : public BaseManager<DeleteUserManager>
{
public:
    void deleteUser(const QString &code, Answer<Nothing> result);
    void zantingUser(const QString &code, Answer<Nothing> result);
};
