// Published exam plans, sites, routes and examiners. What other rooms and features may use.
#pragma once

#include "core/Reply.h"
#include "features/regions/DirectoryModel.h"

class BaseViewController;

/// For guests too.
void openExamInfo(BaseViewController &from);

/// What a city plans for its own learners, or for those of other cities.
void openExamPlans(BaseViewController &from, bool outOfTown);

/// A booked exam, as far as it says where that takes place.
struct BookedExam
{
    QString kskm, ksdd; // the subject and the site
    QString ksqy, yyfs; // the area, and how it was booked
    int bs = 0;         // the kind of the booking
    QString yyfzjg;     // its issuing office
};
/// The places for the map, see openPlaces().
void findExamSites(const BookedExam &exam, Answer<QList<ServiceMapData>> answer);
