#include "ui/MessageTypes.h"

#include "ui/Colors.h"
#include "ui/Text.h"

#include <QMap>
#include <QSet>

namespace {

QString titleOfUrgentBusiness(const QString &type)
{
    static const QMap<int, QString> titles{
        {1002, "检验预约"}, {1023, "检验预约"}, {1032, "检验预约"}, {1035, "检验预约"},
        {1010, "违法处理"}, {1012, "违法处理"}, {1013, "违法处理"}, {2009, "期满换证"},
    };
    return titles.value(integerValue(type));
}

} // namespace

QString getBusinessTitleByMessageType(const QString &type)
{
    const QString title = titleOfUrgentBusiness(type);
    return title.isNull() ? "业务指南" : title;
}

QColor getBusinessBGColorByMessageType(const QString &type)
{
    return titleOfUrgentBusiness(type).isNull() ? qiroGreenColor() : qiroRedColor();
}

bool getIndicateButtonFlagByMessageType(const QString &type)
{
    static const QSet<int> types{1002, 1004, 1005, 1006, 1007, 1008, 1009, 1010, 1012, 1013, 1020, 1021, 1022,
                                 1023, 1024, 1032, 1034, 1035, 2002, 2003, 2004, 2006, 2007, 2009, 2012, 2016,
                                 2017, 2018, 2020, 2023, 2024, 2025, 2026, 2027, 2029, 2044, 2045};
    return types.contains(integerValue(type));
}
