#pragma once

#include "core/Json.h"

#include <QList>

/// What a feedback may be about.
struct FeedbackType
{
    QString dmz, dmsm1; // its code, and what people read
};
BOOST_DESCRIBE_STRUCT(FeedbackType, (), (dmz, dmsm1))

struct FeedbackTypeList
{
    QList<FeedbackType> fzjglist;
};
BOOST_DESCRIBE_STRUCT(FeedbackTypeList, (), (fzjglist))

/// An earlier feedback, and what the administration answered.
struct FeedbackListData
{
    QString xh;
    QString fknr, fksj; // the text and its time
    QString gnfl;       // the code of its type
    QString wttp1;      // address of the photo
    QString zt;         // "0" not yet answered, "1" answered
    QString hfnr, hfsj; // the answer, which may have mark-up, and its time
    QString ly;
};
BOOST_DESCRIBE_STRUCT(FeedbackListData, (), (xh, fknr, fksj, gnfl, wttp1, zt, hfnr, hfsj, ly))

struct FeedbackSubmitParam
{
    QString fknr, gnfl;
};
BOOST_DESCRIBE_STRUCT(FeedbackSubmitParam, (), (fknr, gnfl))
