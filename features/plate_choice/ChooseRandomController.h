#pragma once

#include "features/plate_choice/ChooseCarNumModel.h"
#include "platform/Movement.h"
#include "platform/Sound.h"
#include "ui/BaseViewController.h"

class Button;
class DrawnNumbersView;
class ImageView;

/// Shaking the phone draws a handful of numbers, of which one can be confirmed while the platform holds them.
class ChooseRandomController : public BaseViewController
{
public:
    explicit ChooseRandomController(NumberChoice choice);
    void back() override;
    void shaken() override;

protected:
    void viewDidLoad() override;
    void viewDidAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;

private:
    struct Sounds
    {
        Sound shake{"shake_sound"}, match{"shake_match"};
    };

    void addOptions(qreal top);
    void addShaker();
    void showHelp() const;

    void startLayer();
    void animationDidStop();
    void drawn(const QString &message);
    void showNumbers();
    void showTime();
    void confirmClick(const QString &hphm);

    void showSlideView();
    void hideSlideView();
    void slide(qreal panelTop, qreal shakerTop);
    qreal shakerTop() const; // while no numbers show
    qreal roomForNumbers() const;

    HeldNumbers &held() const { return chooseNumModel_->held; }

    NumberChoice chooseNumModel_;
    bool isShown_ = false, isAnimation_ = false;
    Movement shaking_;
    std::unique_ptr<Sounds> sounds_;

    std::shared_ptr<Button> noFour_, chances_;
    std::shared_ptr<View> shaker_; // the shaken phone, and how often it can still be shaken
    std::shared_ptr<ImageView> yaohao_;
    std::shared_ptr<DrawnNumbersView> slide_;
};
