#pragma once

#include "features/licence/LicenceRecords.h"
#include "ui/ConfirmController.h"

/// The last look at the application for more time.
class DLCheckWriteInfo : public ConfirmController
{
public:
    explicit DLCheckWriteInfo(DelayModel extension);

protected:
    std::vector<FormSection> facts() override;
    void submit(const QString &code) override;

private:
    const DelayModel extension_;
};
