#include "ui/Money.h"

#include <cmath>
#include <QRegularExpression>

Money Money::fromFen(qint64 fen)
{
    Money money;
    money.fen_ = fen;
    return money;
}

Money Money::fromYuan(const QString &yuan)
{
    static const QRegularExpression leadingNumber(
        "^\\s*([+-]?[0-9]{1,12}(\\.[0-9]*)?)(?![0-9])"); // exact as a double, too
    return fromFen(std::llround(leadingNumber.match(yuan).captured(1).toDouble() * 100));
}

QString Money::number() const
{
    return fen_ % 100 == 0 ? QString::number(fen_ / 100) : decimals();
}

QString Money::decimals() const
{
    return QString::number(fen_ / 100.0, 'f', 2);
}

QString Money::text() const
{
    return number() + "元";
}

Money &Money::operator+=(Money other)
{
    fen_ += other.fen_;
    return *this;
}
