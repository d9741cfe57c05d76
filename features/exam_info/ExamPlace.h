#pragma once

#include <QString>

#include <functional>

class BaseViewController;

/// The city whose exam information a screen shows. Each screen has its own: another one's choice doesn't move it.
struct ExamPlace
{
    QString fzjg; // its issuing office
    QString city;
    QString host; // its server; empty: the session's

    bool operator==(const ExamPlace &) const = default;

    /// Where the user is registered, or the city that a guest came in with.
    static ExamPlace own();
};

void chooseExamPlace(BaseViewController &from, std::function<void(const ExamPlace &place)> chosen);
