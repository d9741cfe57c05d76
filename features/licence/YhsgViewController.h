#pragma once

#include "ui/BaseViewController.h"

/// The rules of all businesses of the licence. Whoever goes on declares that nothing in them bars him.
class YhsgViewController : public BaseViewController
{
public:
    explicit YhsgViewController(std::function<void(BaseViewController &page)> next);
    void back() override;

protected:
    void viewDidLoad() override;

private:
    void showRules(const QRectF &frame);

    const std::function<void(BaseViewController &)> next_;
};
