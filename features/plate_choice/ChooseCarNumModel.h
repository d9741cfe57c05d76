#pragma once

#include "features/plate_choice/HeldNumbers.h"

/// One choice of a number, handed from screen to screen.
struct ChooseCarNumModel
{
    ChooseCarNumModel(IssuingOffice at, ChoiceLimits granted)
        : office(std::move(at)), limits(std::move(granted)), held(HeldNumbers::at(office))
    {
        held.setChances(limits.randCount);
    }

    IssuingOffice office;
    ChoiceLimits limits; // its draws are counted in `held`
    HeldNumbers &held;
    PlateOwner owner;

    AppvehxhCheckUserDefaultResultData contact;          // as the platform has kept it
    AppvehxhCheckClsbdhResultData checkClsbdhResultData; // what it says about owner, vehicle and invoice

    std::optional<int> excludeFour; // 1: draws without a 4, 0: with it; the user has not said yet
};
using NumberChoice = std::shared_ptr<ChooseCarNumModel>;
