#pragma once

#include "ui/BaseViewController.h"

class FieldRow;
class PhoneCodeRow;

/// Binds the user's licence by its number and an SMS code, for somebody who has none bound to drive for a unit with.
class UnitAddDriverController : public BaseViewController
{
protected:
    void viewDidLoad() override;

private:
    void sendCode();
    void addDriver();

    std::shared_ptr<FieldRow> number_;
    std::shared_ptr<PhoneCodeRow> code_;
    QString checkSum_; // came with the last code
};
