#pragma once

#include "core/SessionRecords.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// The personal centre's page about the bound licence. Pushing its details to the left offers to unbind it.
class MyDriverViewController : public BaseViewController, private TableSource
{
public:
    void back() override;

protected:
    void viewDidLoad() override;

private:
    enum Row { Number, Details, RowCount };

    int numberOfSections() override { return driverData_ ? 1 : 0; }
    int numberOfRows(int) override { return RowCount; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 0; }
    qreal footerHeight(int) override { return 15; }
    bool canDelete(const IndexPath &path) override { return path.row == Details; }
    void prepareDeleteButton(Button &button, const IndexPath &path) override;
    void didDelete(const IndexPath &path) override;

    void reloadMyDriver();
    void unbind(const QString &dabh);

    std::shared_ptr<TableView> driverTableView_;
    std::shared_ptr<drvsData> driverData_;
};
