// What pages say of a booking.
#pragma once

#include "features/exam_booking/ExamRecords.h"
#include "ui/LinesRow.h"

/// When the exam is: the sessions, each day named once, or that the system arranges it.
std::vector<CaptionedLine> sessionLines(bool isArranged, const QList<ExamApplyResult> &sessions);
/// Who sits which exam where and when.
std::vector<CaptionedLine> bookingLines(const ExamResult &booked);
