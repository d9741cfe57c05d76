// Published exam plans, sites, routes and examiners. What other rooms and features may use.
#pragma once

class BaseViewController;

/// For guests too.
void openExamInfo(BaseViewController &from);

/// The published plans of the user's own office, or those of other cities.
void openExamPlans(BaseViewController &from, bool outOfTown);
