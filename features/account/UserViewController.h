#pragma once

#include "ui/BaseViewController.h"

class Form;
class ValueRow;

/// The fourth tab: the user's picture and name, and the ways to everything that is his own.
class UserViewController : public BaseViewController
{
public:
    UserViewController();

protected:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;

private:
    struct Way;
    std::shared_ptr<ValueRow> rowTo(const Way &way);
    std::shared_ptr<View> tableViewHeaderView();
    void choosePhoto();
    void changePhoto(const QImage &photo);

    std::shared_ptr<Form> userTableView_;
    std::shared_ptr<ValueRow> city_;
};
