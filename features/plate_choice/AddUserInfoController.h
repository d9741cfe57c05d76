#pragma once

#include "features/plate_choice/ChooseCarNumModel.h"
#include "ui/BaseViewController.h"

class FieldRow;
class TextRow;

/// The vehicle, its invoice, and where its owner can be reached.
class AddUserInfoController : public BaseViewController
{
public:
    explicit AddUserInfoController(NumberChoice choice);
    /// To the choice of the office: its notice need not be read again to go back.
    void back() override;

protected:
    void viewDidLoad() override;

private:
    AppvehxhCheckClsbdhParam entries() const;
    void nextStep();
    void confirmVehicle(const AppvehxhCheckClsbdhParam &entries);
    void check(const AppvehxhCheckClsbdhParam &entries);

    NumberChoice chooseNumModel_;
    std::shared_ptr<FieldRow> sbdh_, fpdm_, fphm_, yzbm_, gddh_, dzyx_;
    std::shared_ptr<TextRow> zsdz_, yjdz_;
};
