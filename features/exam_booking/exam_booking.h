// Driving tests: booked, seen, evaluated; the learner's permit. What other rooms and features may use.
#pragma once

class BaseViewController;

/// Leads somebody who wants to book to what comes first: an evaluation that is due, the choice of a city, the notice,
/// or the bookings that there are.
void enterExamBooking(BaseViewController &from);

/// The signed-in user's own permit.
void openLearnerPermit(BaseViewController &from);
