#pragma once

#include "features/delivery/DeliveryManager.h"
#include "platform/TableView.h"

/// What the post knows of a street that is being typed. It lies over the form, until one is chosen or none fits.
class AddressSuggestions : public View, private TableSource
{
public:
    explicit AddressSuggestions(std::function<void(const MatchedAddress &match)> chosen);

    /// Under the row that ends here.
    void show(const QList<MatchedAddress> &matches, qreal top);
    void hide();

private:
    int numberOfRows(int) override { return int(matches_.size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    const std::function<void(const MatchedAddress &)> chosen_;
    QList<MatchedAddress> matches_;
    std::shared_ptr<TableView> table_;
};
