#include "ui/AwaitsPayment.h"

#include "platform/NavigationController.h"

void returnFromPayment(ViewController &page)
{
    NavigationController *const navigation = page.navigationController();
    if (!navigation)
        return;
    for (const auto stack = navigation->viewControllers(); const auto &screen : stack)
        if (auto *waiting = dynamic_cast<AwaitsPayment *>(screen.get())) {
            navigation->popTo(*screen);
            return waiting->paymentEnded();
        }
    navigation->pop();
}
