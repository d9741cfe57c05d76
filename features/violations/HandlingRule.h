#pragma once

#include "features/violations/IllegalRecords.h"
#include "ui/Text.h"

/// Which recorded violations may be handled together online: they must leave the driving licence below 12 points, and
/// are all paid through one channel.
struct HandlingRule
{
    int score = 0; // the licence's points so far
    bool oneAtATime = false;

    /// Why the record can't join those selected, or an empty text. One at a time it takes their place.
    QString refusal(const QList<IllegalRecordModel> &selected, const IllegalRecordModel &record) const;
    /// How many points may still be selected.
    int pointsLeft(const QList<IllegalRecordModel> &selected) const;
};

template<class Record>
int pointsOf(const QList<Record> &records)
{
    return std::accumulate(records.begin(), records.end(), 0,
                           [](int sum, const Record &record) { return sum + integerValue(record.wfjfs); });
}
