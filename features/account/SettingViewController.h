#pragma once

#include "platform/Timer.h"
#include "ui/BaseViewController.h"

class Form;
class ValueRow;

class SettingViewController : public BaseViewController
{
public:
    SettingViewController();

protected:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;

private:
    void clearCache();
    void loadFeedback();
    void logout();

    std::shared_ptr<Form> settingView_;
    std::shared_ptr<ValueRow> cacheRow_;
    Timer clearing_;
};
