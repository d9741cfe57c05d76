// An amount of money. It is added in fen, so that sums are exact, and shown in yuan: whole when whole.
#pragma once

#include <QString>

class Money
{
public:
    Money() = default;
    static Money fromFen(qint64 fen);
    static Money fromYuan(const QString &yuan); // "22.5"; a text without a number counts nothing

    qint64 fen() const { return fen_; }
    QString number() const;   // "25", "22.50"
    QString decimals() const; // "25.00", "22.50"
    QString text() const;     // "25元", "22.50元"

    Money &operator+=(Money other);
    friend Money operator+(Money a, Money b) { return a += b; }
    friend auto operator<=>(Money, Money) = default;

private:
    qint64 fen_ = 0;
};
