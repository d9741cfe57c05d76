#pragma once

#include "platform/Button.h"
#include "ui/Colors.h"

/// A few choices side by side, one of them chosen.
class RadioButtons : public View
{
public:
    RadioButtons(const QRectF &frame, const QStringList &titles, int chosen = 0, const QColor &chosenColor = Qt::black,
                 const QColor &otherColor = qiroGrayColor());

    int chosen() const { return chosen_; }
    void setChosen(int index);
    /// Runs at every tap, also on what is chosen already.
    void onChoose(std::function<void(int index)> action) { choose_ = std::move(action); }

protected:
    void layoutSubviews() override;

private:
    void tap(int index);

    std::vector<std::shared_ptr<Button>> buttons_;
    int chosen_ = -1;
    std::function<void(int)> choose_;
};
