#pragma once

#include "features/plate_choice/ChooseCarNumModel.h"
#include "platform/Timer.h"
#include "ui/BaseViewController.h"

class Button;
class Label;
class PlateKeypad;

/// A number of one's own, within the patterns that the platform allows. Each try costs a chance and a wait.
class ChooseSelfNumController : public BaseViewController
{
public:
    explicit ChooseSelfNumController(NumberChoice choice);
    void back() override;

protected:
    void viewDidLoad() override;

private:
    qreal addNotices();
    qreal addPlate(qreal top);
    void addKeys(qreal top);

    void loadRawNumberData();
    void setNumbers(const QString &numbers);
    void showState();
    void showCheckButtonTimer();
    void checkClick();

    NumberChoice chooseNumModel_;
    QStringList rawHDList_; // the patterns
    QString numbers_;       // what has been typed
    bool isLocked_ = false; // no chance is left
    Deadline nextTry_;      // no earlier
    Timer countdown_;

    std::shared_ptr<View> content_;
    std::shared_ptr<Label> carNum_, tip_, lock_;
    std::shared_ptr<PlateKeypad> keypad_;
    std::shared_ptr<Button> clear_, check_;
};
