#include "ui/BaseViewController.h"

#include "platform/Button.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/Business.h"
#include "ui/Toast.h"

void BaseViewController::setBackToHome(bool shown)
{
    if (!shown)
        return;
    navigationItem().right = {barButton(Image::named("hall"), [this] {
        confirm("是否返回主业务？", whileOpen([this] {
                    if (auto *navigation = navigationController())
                        returnToBusinesses(*navigation);
                }));
    })};
    updateNavigationItem();
}

void BaseViewController::tellUnknownOutcome(const QString &text)
{
    showAlert({.text = text, .outlivesSignIn = true});
}

void BaseViewController::makeToast(const QString &text)
{
    ::makeToast(*view(), text);
}

void BaseViewController::makeToastActivity(const QString &text)
{
    ::makeToastActivity(*view(), text);
}

void BaseViewController::hideToastActivity()
{
    ::hideToastActivity(*view());
}

void BaseViewController::startWaiting(const QString &text)
{
    ++navigationItem().awaited;
    makeToastActivity(text);
}

void BaseViewController::endWaiting()
{
    --navigationItem().awaited;
    hideToastActivity();
}
