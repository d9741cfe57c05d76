#pragma once

namespace ErrorCodeToMsg {

// The fixed text of a code index.
QString errorToMsg(int codeIndex);

// What a screen shows for an answer: the server's own words, or nothing (a null text) when it has none.
QString serverMessage(const QString &message);

// What is said of a submission whose outcome nobody knows.
QString unknownOutcome(const QString &message, const QString &whereToLook);

// The position of a code in the shorter list that vehicle businesses count by, which also names "B100801".
int errorCodeItemToIndex(const QString &code);

} // namespace ErrorCodeToMsg
