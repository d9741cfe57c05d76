#pragma once

#include "ui/BaseViewController.h"
#include "ui/Form.h"

class FieldRow;
class PhoneCodeRow;

/// Replaces the phone of the account: first the present one is proven by a code, then the new one.
class ChangePhoneController : public BaseViewController
{
public:
    explicit ChangePhoneController(std::function<void(const QString &phone)> changed);

protected:
    void viewDidLoad() override;

private:
    void askForOldPhone();
    void askForNewPhone();
    void show(const QString &steps, const std::shared_ptr<TableCell> &phone, const QString &submit,
              std::function<void()> action);
    void getPhoneBindCode();
    void checkMe();
    void changeMe();

    const std::function<void(const QString &)> changed_;
    std::shared_ptr<Form> form_;
    std::shared_ptr<TableCell> steps_;
    std::shared_ptr<FieldRow> newPhone_;
    std::shared_ptr<PhoneCodeRow> code_; // of the present step
};
