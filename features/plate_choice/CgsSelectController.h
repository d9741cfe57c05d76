#pragma once

#include "features/plate_choice/ChooseCarNumManager.h"
#include "ui/BaseViewController.h"

class Form;
class ValueRow;

/// Which office of the city gives the number, and for which of its divisions.
class CgsSelectController : public BaseViewController
{
public:
    CgsSelectController(const IssuingOffice &office, const QList<XHVehDept> &offices);

protected:
    void viewDidLoad() override;

private:
    void chooseOffice();
    void chooseDivision(const XHVehDept &office);
    void choose(const XzqhListData &place);
    void nextStep();
    void readNotice(const IssuingOffice &office, const ChoiceLimits &limits);

    IssuingOffice office_;
    QList<XHVehDept> offices_;
    XzqhListData place_;
    std::shared_ptr<ValueRow> row_;
    std::shared_ptr<Form> form_;
};
