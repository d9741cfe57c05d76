#pragma once

#include "features/plate_choice/HeldNumbers.h"

/// One choice of a number, handed from screen to screen.
struct ChooseCarNumModel
{
    IssuingOffice office;
    ChoiceLimits limits;
    PlateOwner owner;

    AppvehxhCheckUserDefaultResultData contact;          // as the platform has kept it
    AppvehxhCheckClsbdhResultData checkClsbdhResultData; // what it says about owner, vehicle and invoice

    std::optional<int> excludeFour;    // 1: draws without a 4, 0: with it; the user has not said yet
    std::shared_ptr<HeldNumbers> held; // of the last draw
    bool isDrawing = false;
    Answer<AppvehxhGetrandphmResultData> drawn; // of the draw screen that was opened last
};
using NumberChoice = std::shared_ptr<ChooseCarNumModel>;
