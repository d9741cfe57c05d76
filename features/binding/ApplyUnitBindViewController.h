#pragma once

#include "features/binding/UnitManager.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

class SearchField;

/// Finds transport units by name. The chosen one goes into the form that follows.
class ApplyUnitBindViewController : public BaseViewController, private TableSource
{
public:
    using MakeForm = std::function<std::shared_ptr<ViewController>(const SearUnitEntity &unit)>;
    ApplyUnitBindViewController(const QString &title, MakeForm makeForm);

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(units_.size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override { open(makeForm_(units_[path.row])); }

    void searchMe();

    const MakeForm makeForm_;
    std::shared_ptr<SearchField> searchTf_;
    std::shared_ptr<TableView> unitView_;
    QList<SearUnitEntity> units_;
};
