#pragma once

#include "platform/Button.h"

inline constexpr int plateLength = 6; // of a number without its province

/// The characters that may come next in a number that begins with the prefix. Each pattern lists the characters of each
/// of the six places: "A,0123456789,0123456789,0123456789,0123456789,XYZ". Others are no patterns.
QString getNumbersBy(const QStringList &patterns, const QString &prefix);

/// The keys for a number of one's own. They lie in another order each time, so that nobody's number depends on how
/// quickly his fingers know the way.
class PlateKeypad : public View
{
public:
    PlateKeypad(const QRectF &frame, std::function<void(const QString &character)> typed,
                std::function<void()> deleted);

    /// Only the keys of these characters work.
    void setEnabledKeys(const QString &characters);
    void setDeleteEnabled(bool enabled);

private:
    std::shared_ptr<Button> addKey(int place);

    std::vector<std::shared_ptr<Button>> keys_;
    std::shared_ptr<Button> delete_;
};

/// A key on this picture, "jianpan" or "jianpan_big".
std::shared_ptr<Button> keypadButton(const QRectF &frame, const QString &picture, const QString &title = {},
                                     std::function<void()> action = {});
