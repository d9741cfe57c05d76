#pragma once

#include "ui/BaseViewController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

struct ProcityResultDataProvCity;

/// What a list of one city is filtered by: a form in the side panel, with a row for the city. It edits a copy: only
/// "确定" hands that to the list.
class CityFilterController : public BaseViewController
{
public:
    /// Beside the list, whose screen stays in sight.
    static void show(std::shared_ptr<CityFilterController> filter);

protected:
    explicit CityFilterController(const QString &cityTitle, const QString &chooserTitle = "区域列表");
    void viewDidLoad() override;

    virtual void cityChosen(const ProcityResultDataProvCity &region) = 0;
    virtual void confirm() = 0;

    std::shared_ptr<Form> form_;
    const std::shared_ptr<ValueRow> city_;

private:
    const QString chooserTitle_;
};
