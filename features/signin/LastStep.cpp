#include "features/signin/LastStep.h"

#include "features/signin/signin.h"
#include "platform/NavigationController.h"
#include "ui/Toast.h"

Answer<Nothing> tellingOfSuccess(Answer<Nothing> answer, const QString &text)
{
    return [=](const Reply<Nothing> &reply) {
        answer(reply);
        if (reply.ok())
            makeToastOnKeyWindow(text.isEmpty() ? reply.message : text);
    };
}

void finishRegistration(const ViewController &screen)
{
    forgetStoredUser(Forget::User);
    screen.navigationController()->popToRoot();
}
