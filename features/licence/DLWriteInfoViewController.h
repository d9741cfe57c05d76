#pragma once

#include "features/licence/LicenceRecords.h"
#include "ui/BaseViewController.h"

class FieldRow;
class PhotoRow;
class ValueRow;

/// Why the holder needs more time, and a photo that proves it.
class DLWriteInfoViewController : public BaseViewController
{
public:
    explicit DLWriteInfoViewController(DelayModel extension);

protected:
    void viewDidLoad() override;

private:
    void choose(int reason);
    bool isInOwnWords() const { return reason_ >= 0 && reason_ == extension_.appyqyy.size() - 1; }
    QString fault() const;
    void next();

    const DelayModel extension_;
    int reason_ = -1;
    std::shared_ptr<Form> form_;
    std::shared_ptr<ValueRow> reasonRow_;
    std::shared_ptr<FieldRow> ownWords_;
    std::shared_ptr<PhotoRow> photo_;
};
