#pragma once

#include "features/document_replacement/BhphSubmitModel.h"
#include "ui/BaseViewController.h"
#include "ui/FormRows.h"

/// The form for plates, with or without a temporary one, for a permit or a sticker.
class BhphFillInfoController : public BaseViewController
{
public:
    explicit BhphFillInfoController(const Replacement &replacement);

protected:
    void viewDidLoad() override;

private:
    bool isPlate() const { return application_.kind.style == BusinessStyle::PlateReplacement; }
    std::shared_ptr<TableCell> makeKindRow();
    void makeDeliveries();
    void chooseKind(int number);
    void showRows();
    void nextStep();
    QString fault() const;

    BhphSubmitModel application_;
    std::shared_ptr<Form> form_;
    std::shared_ptr<TableCell> kind_;
    std::shared_ptr<ValueRow> reason_, material_;
    std::unique_ptr<DeliveryRows> delivery_;
    std::shared_ptr<TickRow> wantsTemporaryPlate_;
    std::unique_ptr<DeliveryRows> temporaryPlate_; // null where none is on offer
};
