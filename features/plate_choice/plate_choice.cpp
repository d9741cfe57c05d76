#include "features/plate_choice/plate_choice.h"

#include "features/plate_choice/CarNumPlaceController.h"
#include "features/plate_choice/ChoiceSteps.h"
#include "features/plate_choice/HdgbViewController.h"

void openPlateChoice(BaseViewController &from)
{
    from.open(make<CarNumPlaceController>());
}

void openNumberSegments(BaseViewController &from)
{
    from.open(make<HdgbViewController>());
}

void openPlateCertificate(BaseViewController &from, const QString &fzjg)
{
    const IssuingOffice office{SecurityAuth::shared().hostUrl(), fzjg};
    ChooseCarNumManager::shared().checkUserStatusWithFzjg(
        office, from.awaited([&from, office](const AppvehxhCheckUserResultData &status) {
            showCertificate(from, status.two, office);
        }));
}
