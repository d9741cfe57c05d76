#pragma once

#include "platform/ViewController.h"

/// The base of every screen of the app.
class BaseViewController : public ViewController
{
public:
    /// Which business a shared screen serves; 0 to 19.
    int businessStyle = 0;

protected:
    void makeToast(const QString &text);
    void makeToastActivity(const QString &text = "加载中...");
    void hideToastActivity();
};
