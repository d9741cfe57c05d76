#include "ui/BaseViewController.h"

#include "ui/Toast.h"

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
