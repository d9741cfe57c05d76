#pragma once

#include "core/SessionRecords.h"
#include "ui/BaseViewController.h"

class Form;
class TableCell;

/// Shows once more for which vehicle a business is about to begin.
class ConfirmCarInfoViewController : public BaseViewController
{
public:
    /// What follows, opened from this screen.
    using Next = std::function<void(BaseViewController &screen)>;
    ConfirmCarInfoViewController(vehsData car, Next next);
    /// To the choice of a vehicle, past the notice.
    void back() override;

protected:
    void viewDidLoad() override;
    virtual std::vector<std::shared_ptr<TableCell>> rows();
    const vehsData &car() const { return car_; }
    /// After a change of a row.
    void update();

private:
    const vehsData car_;
    const Next next_;
    std::shared_ptr<Form> form_;
};
