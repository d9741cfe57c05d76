// Signing in, and the lock on a signed-in app. What other rooms and features may use of it.
#pragma once

#include "core/BaseServerAuth.h"

#include <memory>

class ViewController;

std::shared_ptr<ViewController> makeLoginViewController();

enum class LockOpening {
    AtStart,     // the fingerprint prompt waits for the end of the launch pictures
    AfterSignIn, // it opens by itself
    AfterTimeOut // likewise; the lock lies over the running app
};
std::shared_ptr<ViewController> makeGesturePasswordController(LockOpening opening);

/// Signs in with what the keychain holds.
void signInSilently(Answer<BaseUserLoginResultData> result);
