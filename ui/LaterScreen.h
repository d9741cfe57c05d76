#pragma once

#include "ui/BaseViewController.h"
#include "ui/Toast.h"

/// Stands in a tab whose feature is still to come.
class LaterScreen : public BaseViewController
{
public:
    explicit LaterScreen(const QString &title) { setTitle(title); }

protected:
    void viewDidLoad() override { showBlankViewWithMessage(*view(), "功能建设中"); }
};
