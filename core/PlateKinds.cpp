#include "core/PlateKinds.h"

const QStringList &carcodeValues()
{
    static const QStringList names{
        "大型汽车",   "小型汽车",   "使馆汽车",   "领馆汽车",   "境外汽车",     "外籍汽车",     "普通摩托车",
        "轻便摩托车", "使馆摩托车", "领馆摩托车", "境外摩托车", "外籍摩托车",   "低速车",       "拖拉机",
        "挂车",       "教练汽车",   "教练摩托车", "试验汽车",   "试验摩托车",   "临时入境汽车", "临时入境摩托车",
        "临时行驶车", "警用汽车",   "警用摩托",   "原农机号牌", "香港入出境车", "澳门入出境车",
    };
    return names;
}

QString carTypeCode(const QString &name)
{
    const qsizetype position = carcodeValues().indexOf(name);
    return position < 0 ? QString() : QString("%1").arg(position + 1, 2, 10, QChar('0'));
}

QString carTypeName(const QString &code)
{
    return carcodeValues().value(code.toInt() - 1);
}
