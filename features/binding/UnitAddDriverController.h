#pragma once

#include "features/binding/AfterBinding.h"

class FieldRow;
class PhoneCodeRow;

/// Binds the user's licence by its number and an SMS code, for somebody who has none bound to drive for a unit with.
class UnitAddDriverController : public BaseViewController
{
public:
    explicit UnitAddDriverController(AfterBinding next) : next_(std::move(next)) {}

protected:
    void viewDidLoad() override;

private:
    void sendCode();
    void addDriver();

    const AfterBinding next_;
    std::shared_ptr<FieldRow> number_;
    std::shared_ptr<PhoneCodeRow> code_;
    QString checkSum_; // came with the last code
};
