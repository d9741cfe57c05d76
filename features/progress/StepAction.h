#pragma once

#include "features/progress/ProgressRecords.h"

class BaseViewController;

/// What a step of an application has to show.
struct StepAction
{
    QString text;
    void (*open)(BaseViewController &from, const BusinessProgressDetailModel &model);
};
/// Null for a step with nothing to show.
const StepAction *actionOf(const BusinessProgressDetailModel &model, int step);
