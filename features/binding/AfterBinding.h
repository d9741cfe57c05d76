#pragma once

#include "ui/BaseViewController.h"

/// What follows once a vehicle or a licence is bound.
using AfterBinding = std::function<void(BaseViewController &screen)>;

inline void returnToOpener(BaseViewController &screen)
{
    screen.back();
}
