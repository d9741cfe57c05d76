#pragma once

#include "platform/Button.h"

class ImageView;
class Label;
class ScrollView;

/// The panel with the numbers of a draw, of which one can be picked and confirmed.
class DrawnNumbersView : public View
{
public:
    DrawnNumbersView(qreal width, std::function<void(const QString &number)> confirm);

    /// None is picked yet. The panel gets as high as they need, up to a limit; then they scroll.
    void setNumbers(const QStringList &numbers, qreal mostHeight);
    void setSecondsLeft(int seconds);
    /// Their time is over.
    void expire();

private:
    void pick(const Button *number);

    std::shared_ptr<ImageView> ground_;
    std::shared_ptr<Label> time_;
    std::shared_ptr<ScrollView> area_;
    std::vector<std::shared_ptr<Button>> numbers_;
    std::shared_ptr<Button> confirm_;
    QString picked_;
};
