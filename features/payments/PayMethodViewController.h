#pragma once

#include "features/payments/payments.h"
#include "features/payments/PayMethods.h"
#include "ui/BaseViewController.h"

class PhoneCodeRow;

/// Pays for violations while it has them handled: the order comes with the handling.
class PayMethodViewController : public BaseViewController
{
public:
    explicit PayMethodViewController(const HandledViolations &handled);

protected:
    void viewDidLoad() override;

private:
    void pay();

    const HandledViolations handled_;
    PayMethodRows cashiers_;
    std::shared_ptr<PhoneCodeRow> code_; // only where one is needed
};
