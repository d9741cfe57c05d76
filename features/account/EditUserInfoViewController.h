#pragma once

#include "features/account/UserInfoCenterManager.h"
#include "ui/BaseViewController.h"

class TextRow;

enum class EditStyle { Address = 1, Mail, Postcode };

/// One of the contact details, to be written anew.
class EditUserInfoViewController : public BaseViewController
{
public:
    EditUserInfoViewController(ChangeUserInfoParam stored, EditStyle style);

protected:
    void viewDidLoad() override;
    void viewDidAppear(bool animated) override;

private:
    struct Detail;
    static const Detail &detailOf(EditStyle style);

    void addClearButton();
    void saveMe();

    const ChangeUserInfoParam stored_;
    const Detail &detail_;
    std::shared_ptr<TextRow> input_;
};
