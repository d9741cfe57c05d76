#include "features/signin/LastStep.h"

#include "features/signin/signin.h"
#include "platform/NavigationController.h"

void finishRegistration(const ViewController &screen)
{
    forgetStoredUser(Forget::User);
    screen.navigationController()->popToRoot();
}
