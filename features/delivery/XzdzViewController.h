#pragma once

#include "features/delivery/delivery.h"
#include "ui/BaseViewController.h"

class AddressSuggestions;
class FieldRow;
class TextRow;
class TickRow;
struct MatchedAddress;
struct Division;

/// A new postal address, or a change of one. Only what has been saved counts.
class XzdzViewController : public BaseViewController
{
public:
    explicit XzdzViewController(const DeliveryQuestion &question, const PostAddressModel &address = {});

protected:
    void viewDidLoad() override;
    void viewWillDisappear(bool animated) override;

private:
    void chooseRegion();
    void take(const QList<Division> &region);
    void take(const MatchedAddress &match);
    void streetChanged();
    void suggest();
    void stopSuggesting();
    QString street() const;
    QString fault() const;
    void save();
    void send();

    const DeliveryQuestion question_;
    PostAddressModel address_;
    std::shared_ptr<Form> form_;
    std::shared_ptr<ValueRow> region_;
    std::shared_ptr<TextRow> street_;
    std::shared_ptr<FieldRow> postcode_, landline_;
    std::shared_ptr<TickRow> default_;
    std::shared_ptr<AddressSuggestions> suggestions_;
    Newest checks_;
};
