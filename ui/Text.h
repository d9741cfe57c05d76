// Rules for the texts that people type and servers send: what counts as given, how it is checked, masked and cleaned.
// A missing (null) text may be passed everywhere.
#pragma once

#include "core/Text.h"

#include <QFont>
#include <QSizeF>
#include <QString>
#include <QStringList>

QString filterValidStr(const QString &text); // the text when it is valid, else the empty text
QString validOr(const QString &text, const QString &otherwise);

QString trim(const QString &text); // without the blanks and tabs at both ends; line breaks stay
QString uppercase(const QString &text);
QString addString(const QString &text, const QString &addition);
bool containsString(const QString &text, const QString &part); // no text contains the empty one
QStringList words(const QString &text);                        // its single characters
int integerValue(const QString &text);                         // its leading whole number, else 0

bool isDigits(const QString &text); // nothing but 0 to 9
bool isMobileNumber(const QString &text);
bool isValidEmail(const QString &text);
bool chk18PaperId(const QString &text); // a resident identity number of 18 characters, or an old one of 15

bool passwordCheck(const QString &password); // the rule for new passwords; blanks are the caller's to refuse
enum class PasswordStrength { Weak = 1, Medium, Strong };
PasswordStrength passwordStrength(const QString &password);

QString hideSFZMSubString(const QString &identityNumber); // 110101********1234
QString hideSJHMSubString(const QString &phoneNumber);    // 138****5678

QString filterCity(const QString &provinceAndCity); // "江苏省 南京市" gives "南京市"
bool ifContainProvince(const QString &address);
QString dayString(const QString &dateTime); // the day of "2016-03-01 10:30:00"
QString changeStr(const QString &dateTime); // cuts the time off a long date text

/// The numbers of a text that lists several. They are parted by the first of the given characters that
/// occurs in it: "025-1/2 025-3" holds two, where a blank comes before the slash.
QStringList phoneNumbers(const QString &text, const QString &separators = "\n");

QString filterTag(const QString &html);       // without any tag
QString filterWebString(const QString &html); // for textRuns(): no links, and line breaks where a reader sees them

/// The room that a text needs when wrapped at the width; at least one line high.
QSizeF sizeWithFont(const QString &text, const QFont &font, double width);
QSizeF textSizeWithFont(const QString &text, const QFont &font, const QSizeF &constraint);

template<class List>
auto safeObjectAtIndex(const List &list, qsizetype index)
{
    return list.value(index); // Qt's own answer to an index outside the list: an empty element
}
