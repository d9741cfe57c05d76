#pragma once

#include "core/BaseManager.h"

/// An exam that was sat and waits for its evaluation.
struct ATJudgeKMItem
{
    QString wwlsh;
};
BOOST_DESCRIBE_STRUCT(ATJudgeKMItem, (), (wwlsh))

struct ExamCheckCityItemData
{
    QString fzjg;
};
BOOST_DESCRIBE_STRUCT(ExamCheckCityItemData, (), (fzjg))

struct ExamCheckCityListData
{
    QList<ExamCheckCityItemData> ydcityList; // other cities that take bookings
    QList<ATJudgeKMItem> items;
};
BOOST_DESCRIBE_STRUCT(ExamCheckCityListData, (), (ydcityList, items))

struct ExamCheckResultData
{
    QString direction, fzjg;
};
BOOST_DESCRIBE_STRUCT(ExamCheckResultData, (), (direction, fzjg))

class ExamManager : public BaseManager<ExamManager>
{
public:
    void getKSYYCityList(Answer<ExamCheckCityListData> result);
    void examInitCheck(Answer<ExamCheckResultData> result);
    /// The code of a booked test: of the booking with this serial number, for this subject.
    void getPingzbook(const QString &lsh, const QString &kskm, Answer<Picture> result);
};
