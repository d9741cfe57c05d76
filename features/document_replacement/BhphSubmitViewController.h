#pragma once

#include "features/document_replacement/BhphSubmitModel.h"
#include "ui/ConfirmController.h"

/// What is applied for, what it costs on its way, and the code that makes it binding.
class BhphSubmitViewController : public ConfirmController
{
public:
    explicit BhphSubmitViewController(BhphSubmitModel application);

protected:
    std::vector<FormSection> facts() override;
    void submit(const QString &code) override;

private:
    void showSubmitted(const QString &number);

    const BhphSubmitModel application_;
    std::unique_ptr<DeliveryBill> bill_;
};
