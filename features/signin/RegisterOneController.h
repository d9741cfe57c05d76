#pragma once

#include "features/regions/regions.h"
#include "features/signin/RegisterTwoController.h"

class FieldRow;
class Form;
class NewPasswordRows;
class TickRow;
class ValueRow;

/// The first step of a registration: who somebody is, and where he registers.
class RegisterOneController : public BaseViewController
{
public:
    RegisterOneController();
    ~RegisterOneController() override;

protected:
    void viewDidLoad() override;

private:
    void makeRows();
    void showRows();
    void askForNameInTwo(bool inTwo);
    std::shared_ptr<TickRow> agreement(const std::shared_ptr<Button> &next);

    void choosePlace();
    void findPlace(const QString &province, const QString &city);
    void setPlace(const ProcityResultDataProvCity &place);

    QString sfzmmc() const;
    QString fault() const;
    UserRegisterParam registerParam() const;
    void nextStep();

    std::shared_ptr<Form> form_;
    std::shared_ptr<ValueRow> document_, location_;
    std::shared_ptr<FieldRow> number_, name_, surname_, phone_, email_;
    std::shared_ptr<TickRow> nameHasPoint_, agreed_;
    std::unique_ptr<NewPasswordRows> password_;
    ProcityResultDataProvCity place_;
    std::shared_ptr<RegisterProof> proof_; // kept for somebody who comes back from the next step
};
