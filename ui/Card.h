#pragma once

#include "platform/View.h"

#include <QStringList>

class ScrollView;

/// The white sheet of alerts and choosers: a blue bar with the title above, buttons below, and room between.
/// Without a title it has no bar.
class Card : public View
{
public:
    Card(const QString &title, qreal width);
    static constexpr qreal barHeight = 46;

    /// Fills the room between bar and buttons and puts the card, as high as that makes it, in the middle of the screen.
    /// Content higher than the screen or the caller allows scrolls in the view that is returned.
    std::shared_ptr<ScrollView> setContent(const std::shared_ptr<View> &content, qreal highest = 1e6);
    /// The last one is the one to expect; `pressed` gets the index. Call it before setContent().
    void setButtons(const QStringList &titles, const std::function<void(int)> &pressed);

protected:
    void draw(QPainter &painter) override;

private:
    qreal bar_;
    std::shared_ptr<View> buttons_;
};
