#pragma once

#include "features/plate_choice/SegmentQuery.h"
#include "ui/BaseViewController.h"

class Form;
class ValueRow;

/// Edits a copy of the list's query. The list gets it when the person confirms.
class HdgbFilterViewController : public BaseViewController
{
public:
    HdgbFilterViewController(SegmentQuery query, std::function<void(const SegmentQuery &)> filterConfirm);

protected:
    void viewDidLoad() override;

private:
    void chooseCity();
    void chooseOffice();
    void chooseDates();
    void setCity(const QString &name, const IssuingOffice &office);
    void loadOffices();
    void showQuery();

    SegmentQuery query_;
    Newest offices_;
    std::shared_ptr<Form> form_;
    std::shared_ptr<ValueRow> city_, office_, dates_;
};
