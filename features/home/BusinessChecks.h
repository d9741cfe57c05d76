#pragma once

#include "core/BaseManager.h"

// What the server is asked before a business begins. The message of a refusal says why it can't.

/// A renewal, replacement or extension of the licence, or a change of its contact details, by its style and the
/// licence's office.
void checkLicenceBusiness(int style, const QString &fzjg, Answer<Nothing> result);

/// Where somebody who wants to book an exam goes first.
enum class ExamStep { Nowhere, EvaluatePastExams, ChooseCity, ReadNotice, SeeBookings };

struct ExamEntry
{
    ExamStep step = ExamStep::Nowhere;
    QString fzjg; // the office that takes the booking
};

void findExamEntry(Answer<ExamEntry> result);
