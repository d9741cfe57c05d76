#pragma once

#include "features/binding/AfterBinding.h"

class FieldRow;

/// Binds the user's driving licence by its file number.
class AddDriverController : public BaseViewController
{
public:
    explicit AddDriverController(AfterBinding next = returnToOpener) : next_(std::move(next)) {}

protected:
    void viewDidLoad() override;
    void viewWillDisappear(bool animated) override;

private:
    void addDriver();

    const AfterBinding next_;
    std::shared_ptr<FieldRow> number_;
};
