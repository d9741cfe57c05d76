#pragma once

#include "platform/Button.h"
#include "platform/ImageView.h"
#include "platform/Label.h"

/// The band above the vehicles: how many there are, and how much is to be done for them. It is red as long as anything
/// is.
class HomeIllegalsView : public View
{
public:
    explicit HomeIllegalsView(const QRectF &frame);
    static constexpr qreal usualHeight = 80;

    void setCounts(qsizetype cars, int waiting, int overdue);

private:
    std::shared_ptr<Button> cars_;
    std::shared_ptr<Label> work_;
    std::shared_ptr<ImageView> state_;
};
