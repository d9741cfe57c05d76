#pragma once

#include "features/binding/AfterBinding.h"

class PlateRows;

/// Binds a vehicle by the kind and the number of its plate.
class AddCarController : public BaseViewController
{
public:
    explicit AddCarController(AfterBinding next = returnToOpener);
    ~AddCarController() override;

protected:
    void viewDidLoad() override;

private:
    void bind();

    const AfterBinding next_;
    std::unique_ptr<PlateRows> plate_;
};
