#pragma once

#include "ui/BaseViewController.h"

class PlateRows;

/// Binds a vehicle by the kind and the number of its plate.
class AddCarController : public BaseViewController
{
public:
    /// What follows once it is bound. Otherwise the screen goes back to where it was opened.
    using Next = std::function<void(BaseViewController &screen)>;
    explicit AddCarController(Next next = {});
    ~AddCarController() override;

protected:
    void viewDidLoad() override;

private:
    void bind();

    Next next_;
    std::unique_ptr<PlateRows> plate_;
};
