#include "features/plate_choice/plate_choice.h"

#include "ui/Toast.h"

void openPlateChoice(BaseViewController &)
{
    notBuiltYet("CarNumPlaceController");
}

void openNumberSegments(BaseViewController &)
{
    notBuiltYet("HdgbViewController");
}

void openPlateCertificate(BaseViewController &, const QString & /*fzjg*/)
{
    notBuiltYet("ChooseNumSuccessController");
}
