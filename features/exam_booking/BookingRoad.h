// The steps of a booking that more than one screen takes.
#pragma once

#include "features/exam_booking/ExamModel.h"

class BaseViewController;

/// Lets the learner choose the city, where there is a choice, or else asks for his own.
void beginBooking(BaseViewController &from, const ExamModel &booking);
/// Asks whether he may book there, and opens the notice or the bookings that he has.
void checkBooking(BaseViewController &from, const ExamModel &booking);
/// What he has to read and agree to before he says what he books.
void openBookingNotice(BaseViewController &from, const ExamModel &booking);
