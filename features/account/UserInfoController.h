#pragma once

#include "features/account/EditUserInfoViewController.h"
#include "features/account/UserFactsController.h"

/// The user's own data. What he may change leads on.
class UserInfoController : public UserFactsController
{
public:
    UserInfoController() { setTitle("我的信息"); }

protected:
    void viewDidLoad() override;
    void reloadUserInfo(const UserInfo &user) override;

private:
    std::shared_ptr<ValueRow> leadingRow(const QString &title, Fact fact, std::function<void()> next);
    void changePhone();
    void edit(EditStyle style);

    std::shared_ptr<Label> updateLabel_;
};
