// What a message of the message centre is about, told from its service type.
#pragma once

#include <QColor>
#include <QString>

QString getBusinessTitleByMessageType(const QString &type);
QColor getBusinessBGColorByMessageType(const QString &type);
bool getIndicateButtonFlagByMessageType(const QString &type); // whether it has a button that opens the business
