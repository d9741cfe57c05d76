#pragma once

#include "features/plate_choice/ChooseCarNumManager.h"
#include "ui/BaseViewController.h"

class Form;
class ValueRow;

/// The first screen of a choice: in which city the vehicle will be registered. A choice that has been begun goes on
/// from here.
class CarNumPlaceController : public BaseViewController
{
public:
    CarNumPlaceController() { setTitle("预选号牌"); }

protected:
    void viewDidLoad() override;

private:
    void chooseCity();
    void setCity(const ProcityResultDataProvCity &region);
    void nextStep();
    void resume(const AppvehxhCheckUserResultData &status, const IssuingOffice &office);

    ProcityResultDataProvCity region_;
    std::shared_ptr<ValueRow> city_;
    std::shared_ptr<Form> form_;
};
