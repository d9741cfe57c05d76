#pragma once

#include "platform/View.h"

class Label;
class TentacleView;

/// A text button below the pattern.
struct OtherWay
{
    QString title;
    std::function<void()> action;
};

/// The full-screen pad for the pattern, with whose account it is, a message, and two other ways. It decides nothing.
class GesturePasswordView : public View
{
public:
    GesturePasswordView(const OtherWay &left, const OtherWay &right);

    /// See TentacleView::onPattern().
    void onPattern(std::function<bool(const QString &pattern)> verdict);
    void clearPattern();
    void say(const QString &message, const QColor &color = Qt::white);
    void complain(const QString &message);

    /// Hides the user's number and the other ways.
    void hideAccount();
    /// Shows a small picture of this pattern in place of the user's.
    void preview(const QString &pattern);

private:
    class GesturePasswordImageView;

    void addMessage(qreal top);
    void addButton(qreal left, const OtherWay &way);

    std::shared_ptr<View> portrait_;
    std::vector<std::shared_ptr<View>> account_;
    std::shared_ptr<GesturePasswordImageView> selectView_;
    std::shared_ptr<Label> state_;
    std::shared_ptr<TentacleView> tentacleView_;
};
