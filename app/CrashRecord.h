#pragma once

#include <QString>

/// From now on, what ends the app unexpectedly leaves a record: the signal and where the code was, nothing of its data.
void recordCrashes();

/// The record that an earlier run left, if any. It is gone afterwards only with forgetCrash().
QString earlierCrash();
void forgetCrash();
