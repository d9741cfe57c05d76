#pragma once

#include "platform/Button.h"

class ScrollView;

struct SegmentLook
{
    QColor color;
    QColor chosenColor;
    qreal fontSize = 15;
    bool boldChosen = false;
    bool dividers = true;
    /// Equal widths fill the bar. Else each title takes the room it needs, and the bar scrolls.
    bool equalWidths = true;
};

/// A white bar of titles, of which one is chosen and underlined.
class CustomSegmentView : public View
{
public:
    CustomSegmentView(const QRectF &frame, const QStringList &titles, int chosen = 0);
    CustomSegmentView(const QRectF &frame, const QStringList &titles, int chosen, const SegmentLook &look);

    int chosen() const { return chosen_; }
    void setChosen(int index);
    /// Runs at every tap, also on the chosen title.
    void onSelect(std::function<void(int index)> action) { select_ = std::move(action); }

private:
    class Fade;

    void addTitles(const QStringList &titles);
    void addDividers();
    void fadeEdges();
    void tap(int index);

    SegmentLook look_;
    std::shared_ptr<ScrollView> scroll_;
    std::vector<std::shared_ptr<Button>> buttons_;
    std::shared_ptr<View> mark_, fades_[2];
    int chosen_ = -1;
    std::function<void(int)> select_;
};
