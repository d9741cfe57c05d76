#include "features/exam_booking/BookingLines.h"

#include "core/RememberMe.h"
#include "ui/Text.h"

std::vector<CaptionedLine> sessionLines(bool isArranged, const QList<ExamApplyResult> &sessions)
{
    std::vector<CaptionedLine> lines{{"考试日期及场次", isArranged ? "服从系统安排" : ""}};
    if (isArranged)
        return lines;
    QString day;
    for (const ExamApplyResult &session : sessions) {
        lines.emplace_back(session.sqykrq == day ? QString() : filterValidStr(session.sqykrq), session.ksccmc);
        day = session.sqykrq;
    }
    return lines;
}

std::vector<CaptionedLine> bookingLines(const ExamResult &booked)
{
    std::vector<CaptionedLine> lines{{"姓名", RememberMe::getObjectFromRememberMeByKey("qiroUserName").toString()},
                                     {"预约科目", booked.kskmmc}};
    if (isValid(booked.wwlsh))
        lines.emplace_back("业务流水号", booked.wwlsh);
    const bool isSettled = booked.bs == ExamResult::Booked; // whatever was left open before
    if (booked.isByArea() && !isSettled)
        lines.emplace_back("考试区域", booked.ksqymc);
    else
        lines.emplace_back("考试场地", booked.ksddmc);
    for (CaptionedLine &line : sessionLines(booked.isArranged() && !isSettled, booked.sessions()))
        lines.push_back(std::move(line));
    return lines;
}
