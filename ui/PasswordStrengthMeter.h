#pragma once

#include "platform/View.h"

/// "弱", "中" and "强", lit as far as a password gets.
class PasswordStrengthMeter : public View
{
public:
    explicit PasswordStrengthMeter(const QRectF &frame = {0, 0, 64, 30}, qreal gap = 2);

    /// An empty password lights nothing.
    void setPassword(const QString &password);
};
