#pragma once

#include "features/delivery/DeliveryManager.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// Province, city and district of an address, one screen after the other. Some cities have no districts.
class PAProvinceViewController : public BaseViewController, private TableSource
{
public:
    using Chosen = std::function<void(const QList<Division> &region)>;
    /// Whoever is told has to go back to where the choice began.
    explicit PAProvinceViewController(Chosen chosen);
    PAProvinceViewController(Chosen chosen, const QList<Division> &around, const QList<Division> &divisions);

protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(divisions_.size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    QString headerTitle(int) override;
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    const Chosen chosen_;
    const QList<Division> around_, divisions_;
    std::shared_ptr<TableView> table_;
};
