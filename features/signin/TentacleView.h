#pragma once

#include "platform/View.h"

class GesturePasswordButton;

/// What a button or a line that was joined turns into once the whole pattern is known to be right or wrong.
inline QColor patternColor(bool accepted)
{
    return accepted ? 0x02aef0 : 0xd02424;
}

/// Where one of the nine buttons stands in a pad of this width.
QRectF placeInPattern(qreal width, int number);

/// Nine buttons that a finger joins into a pattern: their numbers, 0 to 8 row by row, in the order of joining.
/// While the finger moves, only the line that follows it is drawn anew.
class TentacleView : public View
{
public:
    explicit TentacleView(const QRectF &frame);

    void onBegin(std::function<void()> action) { begin_ = std::move(action); }
    /// Judges each finished pattern, also an empty one. It stays on show in the colour of the verdict.
    void onPattern(std::function<bool(const QString &pattern)> verdict) { verdict_ = std::move(verdict); }
    /// Wipes the pattern off, also while it is being judged.
    void clear();

    void touchBegan(const Touch &touch) override;
    void touchMoved(const Touch &touch) override;
    void touchEnded(const Touch &touch) override;
    void touchCancelled() override {} // nobody finished that pattern

private:
    class Line;

    int buttonAt(const QPointF &point) const;
    void join(int number);
    void showVerdict(bool accepted);

    std::vector<std::shared_ptr<GesturePasswordButton>> buttons_;
    std::vector<std::shared_ptr<Line>> lines_; // one from each joined button; the last one leads to the finger
    QString pattern_;
    std::function<void()> begin_;
    std::function<bool(const QString &)> verdict_;
};
