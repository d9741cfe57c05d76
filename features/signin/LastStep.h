// What the last steps of a registration and of a recovery have in common.
#pragma once

#include "core/Reply.h"

class ViewController;

/// Whoever has left the screen while the platform was busy still hears of the success: in its own words, or in these.
Answer<Nothing> tellingOfSuccess(Answer<Nothing> answer, const QString &text = {});

/// Leads back to the sign-in, where nothing is left of an earlier user.
void finishRegistration(const ViewController &screen);
