#pragma once

#include "ui/BaseViewController.h"

class Label;

/// The app's version, who publishes it, and a code with which friends get it too.
class AboutViewController : public BaseViewController
{
public:
    AboutViewController();

protected:
    void viewDidLoad() override;

private:
    std::shared_ptr<Label> addLine(qreal top, const QString &text);
    void addPublisher();
};
