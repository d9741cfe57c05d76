#pragma once

#include "core/SessionRecords.h"
#include "ui/BaseViewController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

/// A form with facts of the account: at first as they were last known, then as the server has them whenever the screen
/// appears.
class UserFactsController : public BaseViewController
{
protected:
    using UserInfo = BaseUserLoginResultDataUserInfo;
    using Fact = QString (*)(const UserInfo &user);

    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;

    std::shared_ptr<ValueRow> factRow(const QString &title, Fact fact);
    void loadData();
    virtual void reloadUserInfo(const UserInfo &user);

    static QString identityNumber(const UserInfo &user) { return user.sfzmhm; }
    static QString name(const UserInfo &user) { return user.xm; }
    static QString phone(const UserInfo &user); // partly hidden
    static QString registrationDay(const UserInfo &user);

    std::optional<UserInfo> user_; // none before the first answer
    bool isCurrent_ = false;       // as the server has it now, not as it was last known
    std::shared_ptr<Form> form_;

private:
    std::vector<std::pair<std::shared_ptr<ValueRow>, Fact>> facts_;
};
