#pragma once

#include "features/exam_booking/ExamModel.h"
#include "ui/BaseViewController.h"
#include "ui/CalendarMonths.h"
#include "ui/Form.h"

/// When: sessions that the learner chooses, or one that the system arranges.
class CalendarSelectController : public BaseViewController
{
public:
    explicit CalendarSelectController(ExamModel booking);

protected:
    void viewDidLoad() override;

private:
    std::shared_ptr<TableCell> modeRow();
    std::shared_ptr<TableCell> calendarRow();
    QString ranking() const;

    void choose(const QString &yyfs);
    void chooseSessions(const QString &day);
    void showChosen();
    void next();

    ExamModel applyTestM_;
    QMap<QString, QList<ksccData>> chosen_; // by day
    std::shared_ptr<Form> form_;
    std::shared_ptr<TableCell> mode_, calendar_, result_, arranged_;
    std::shared_ptr<CalendarMonths> months_;
};
