#pragma once

#include "features/exam_booking/ExamManager.h"
#include "ui/BaseViewController.h"

class Form;
class RatingBar;
class TextRow;

/// What the learner thinks of the exams that he sat. Before he books another he says so.
class ATJudgeViewController : public BaseViewController
{
public:
    /// What he came for goes on from the screen below this one.
    ATJudgeViewController(QList<ATJudgeKMItem> exams, std::function<void()> goOn);

protected:
    void viewDidLoad() override;

private:
    struct Evaluation
    {
        std::shared_ptr<RatingBar> stars;
        std::shared_ptr<TextRow> comment;
    };

    PingjiaModel paramOf(std::size_t exam) const;
    void submit();

    const QList<ATJudgeKMItem> exams_;
    const std::function<void()> goOn_;
    std::shared_ptr<Form> form_;
    std::vector<Evaluation> evaluations_;
};
