#pragma once

#include "features/licence/FactsController.h"
#include "features/licence/LicenceRecords.h"

class PhotoRow;

/// A new photo for the licence.
class PictureuploadViewController : public BaseViewController
{
public:
    explicit PictureuploadViewController(checkDrivedataResult state);

protected:
    void viewDidLoad() override;

private:
    void send();

    const checkDrivedataResult state_;
    std::shared_ptr<PhotoRow> photo_;
};

/// How the last photo gets on.
FactsPage photoStatus(const checkDrivedataResult &state, std::size_t screensKept = 0);
/// Why none can be sent in.
FactsPage photoRefused(const checkDrivedataResult &state);
