#pragma once

#include <QDate>
#include <QString>

#include <functional>

struct DateChoice
{
    QString title = QStringLiteral("选择时间");
    /// An invalid date is no limit.
    QDate earliest, latest;
    /// Where the wheels stand at first, or today; moved to the nearer limit when it lies outside.
    QDate date;
};

/// Lets a person turn wheels to a day. Only "确定" reports it.
void chooseDate(const DateChoice &choice, std::function<void(const QDate &)> chosen);
