// The app's colours.
#pragma once

#include <QColor>
#include <QString>

// clang-format off
inline QColor qiroBlueColor()      { return 0x2c66a8; } // buttons, title bars, whatever is chosen
inline QColor qiroRedColor()       { return 0xef5350; } // amounts and warnings
inline QColor qiroGreenColor()     { return 0x8eb32c; } // nothing to do
inline QColor orangeColor()        { return 0xf39800; } // what waits, and the current one of several choices
inline QColor tagGreenColor()      { return 0x71c50e; } // a tag that says that all is well
inline QColor dhColor()            { return 0x22ac38; } // navigation
inline QColor darkBlackColor()     { return 0x333333; } // texts
inline QColor midBlackColor()      { return 0x666666; } // values
inline QColor qiroGrayColor()      { return 0x999999; } // hints
inline QColor lineColor()          { return 0xcbcbcb; } // separators
inline QColor yzmGrayColor()       { return 0xd5d5d5; } // a code button that is counting down
inline QColor myMessageColor()     { return 0xefefef; } // behind the messages
inline QColor qiroLightGrayColor() { return 0xf4f4f4; } // behind groups
inline QColor PwdGrayColor()       { return 0xc9c9c9; } // password meter: unlit
inline QColor PwdRuoColor()        { return 0xff8180; } // weak
inline QColor PwdZhongColor()      { return 0xffb84d; } // medium
inline QColor PwdQiangColor()      { return 0x71c60e; } // strong
// clang-format on

/// Six hex digits, or three that stand for two each, with or without "#"; anything else gives an invalid colour.
QColor colorWithHex(const QString &hex);
