// The choice of a number plate. What other rooms and features may use.
#pragma once

class BaseViewController;

void openPlateChoice(BaseViewController &from);

/// The number segments that are published, for guests too.
void openNumberSegments(BaseViewController &from);
