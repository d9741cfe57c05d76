#pragma once

#include "platform/ViewController.h"
#include "ui/BusinessStyle.h"

/// The base of every screen of the app.
class BaseViewController : public ViewController
{
public:
    /// Which business a shared screen serves.
    BusinessStyle businessStyle = {};

    /// Puts a button in the navigation bar that asks and then returns to where the businesses begin: to the second
    /// screen of the stack if that is such a place, else to the first.
    void setBackToHome(bool shown);
    virtual bool beginsBusinesses() const { return false; }

    void makeToast(const QString &text);
    void makeToastActivity(const QString &text = "加载中...");
    void hideToastActivity();
};
