// The choice of a number plate. What other rooms and features may use.
#pragma once

#include <QString>

class BaseViewController;

void openPlateChoice(BaseViewController &from);

/// The number segments that are published, for guests too.
void openNumberSegments(BaseViewController &from);

/// The certificate of the plate that the user has chosen at this office.
void openPlateCertificate(BaseViewController &from, const QString &fzjg);
