#pragma once

#include "platform/TableView.h"
#include "ui/BaseViewController.h"

struct ChoiceList
{
    QString title;
    QStringList texts;
    /// Stands out.
    QString current;
    /// For the screen that pushes the list. It may push another one, for a narrower choice: else the list goes.
    std::function<void(int index)> chosen;
    /// Above the rows.
    QString header = {};
};

/// A screen full of choices: areas, offices, subjects.
class ChoiceListController : public BaseViewController, private TableSource
{
public:
    explicit ChoiceListController(ChoiceList list);

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(list_.texts.size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    QString headerTitle(int) override { return list_.header; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    ChoiceList list_;
    std::shared_ptr<TableView> table_;
};
