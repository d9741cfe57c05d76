#pragma once

#include "features/violations/violations.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// The violations behind a licence's points, as cards along a line of time.
class ScoreDetailViewController : public BaseViewController, private TableSource
{
public:
    explicit ScoreDetailViewController(QList<DriveLicenseVioResult> violations) : illegalArray_(std::move(violations))
    {
    }

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(illegalArray_.size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &) override { return automatic; }

    const QList<DriveLicenseVioResult> illegalArray_;
    std::shared_ptr<TableView> scoreView_;
};
