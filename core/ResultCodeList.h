#pragma once

// The platform's result codes. Screens know a code by its position in the platform's list of 86.
namespace ResultCodeList {

enum Index {
    NotFound = -1, // a failure that the list doesn't name
    Success = 0,
    NetworkTrouble = 1,
    UnknownData = 3,
    NoRecords = 7,
    NoData = 8,
    MustUpdate = 10,
    SessionExpired = 12,
    SignedInElsewhere = 24,
    TransportFailure = 88, // no answer came; no server sends it
};

int indexOf(const QString &code);
QString codeAt(int index);

} // namespace ResultCodeList
