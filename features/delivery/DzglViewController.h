#pragma once

#include "features/delivery/delivery.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

/// The user's postal addresses: to look after, or also to choose one for a document.
class DzglViewController : public BaseViewController, private TableSource
{
public:
    DzglViewController();
    using Chosen = std::function<void(const PostAddressModel &address)>;
    /// `current` is the number of the address chosen so far.
    DzglViewController(const DeliveryQuestion &question, const QString &current, Chosen chosen);

protected:
    void viewDidLoad() override;

private:
    int numberOfSections() override { return int(addresses_.rows().size()); }
    int numberOfRows(int) override { return 1; }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    qreal headerHeight(int) override { return 10; }
    qreal footerHeight(int) override { return 0; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    void addAddress();
    void edit(const PostAddressModel &address);
    void remove(const PostAddressModel &address);

    const DeliveryQuestion question_;
    const QString current_;
    const Chosen chosen_;
    std::shared_ptr<TableView> table_;
    PagedList<PostAddressModel> addresses_;
};
