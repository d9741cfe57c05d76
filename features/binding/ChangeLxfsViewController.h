#pragma once

#include "features/binding/ContactChange.h"
#include "ui/BaseViewController.h"

class FieldRow;
class Form;
class PhoneCodeRow;
class TableCell;
class TextRow;
class ValueRow;

/// The form on which the contact details of a vehicle or of the licence are changed. The phone number is always that of
/// the account.
class ChangeLxfsViewController : public BaseViewController
{
public:
    explicit ChangeLxfsViewController(ContactChange change) : change_(std::move(change)) {}

protected:
    void viewDidLoad() override;
    void viewWillDisappear(bool animated) override;

private:
    void makeRows();
    std::shared_ptr<TableCell> phoneHint();
    void editPhone();
    QString fault() const;
    void saveLxfs();

    ContactChange change_;
    std::shared_ptr<Form> form_;
    std::shared_ptr<ValueRow> phone_;
    std::shared_ptr<FieldRow> mail_, postcode_;
    std::shared_ptr<TextRow> address_;
    std::shared_ptr<PhoneCodeRow> code_;
};
