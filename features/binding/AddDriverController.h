#pragma once

#include "ui/BaseViewController.h"

class FieldRow;

/// Binds the user's driving licence by its file number.
class AddDriverController : public BaseViewController
{
public:
    /// What follows once it is bound. Otherwise the screen goes back to where it was opened.
    using Next = std::function<void(BaseViewController &screen)>;
    explicit AddDriverController(Next next = {}) : next_(std::move(next)) {}

protected:
    void viewDidLoad() override;
    void viewWillDisappear(bool animated) override;

private:
    void showDriverHelp();
    void addDriver();

    Next next_;
    std::shared_ptr<FieldRow> number_;
};
