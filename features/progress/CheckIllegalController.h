#pragma once

#include "features/progress/ProgressRecords.h"
#include "ui/AwaitsPayment.h"
#include "ui/BaseViewController.h"

class Form;

/// An order of handled violations: its decisions, what it costs, its steps and what has been done. It can be paid here,
/// or a bank be found.
class CheckIllegalController : public BaseViewController, public AwaitsPayment
{
public:
    explicit CheckIllegalController(const FiledApplication &order);
    void paymentEnded() override { load(); }

protected:
    void viewDidLoad() override;

private:
    void load();
    void show(const ProcessGetVoiInfoResultData &order);

    const FiledApplication application_;
    std::shared_ptr<Form> form_;
};
