#pragma once

#include "features/account/DeleteUserManager.h"
#include "features/account/UserFactsController.h"

class PhoneCodeRow;

/// Ends the account once a code has proven who asks for it.
class EndAccountController : public UserFactsController
{
protected:
    struct Ending
    {
        const char *title, *functionId, *submit, *waiting, *done;
        QString warning;
        bool showsName;
        std::function<void(DeleteUserManager &manager, const QString &code, Answer<Nothing> result)> request;
    };

    explicit EndAccountController(Ending ending);
    void viewDidLoad() override;

private:
    void end();

    const Ending ending_;
    std::shared_ptr<PhoneCodeRow> codeView_;
};

class DeleteUserViewController : public EndAccountController
{
public:
    DeleteUserViewController();
};

class PauseUserViewController : public EndAccountController
{
public:
    PauseUserViewController();
};
