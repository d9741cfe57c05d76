#include "features/exam_booking/ATJudgeViewController.h"

#include "platform/NavigationController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/RatingBar.h"
#include "ui/Text.h"

static constexpr int longestComment = 100;

static QString faultOf(const PingjiaModel &evaluation)
{
    if (!isValid(evaluation.myd))
        return "请选择您的满意度";
    if (!isValid(evaluation.pjyj))
        return "请输入您的评价";
    return evaluation.pjyj.size() > longestComment ? "评价内容过长" : QString();
}

ATJudgeViewController::ATJudgeViewController(QList<ATJudgeKMItem> exams, std::function<void()> goOn)
    : exams_(std::move(exams)), goOn_(std::move(goOn))
{
    setTitle("考试评价");
}

void ATJudgeViewController::viewDidLoad()
{
    constexpr qreal commentHeight = 100;
    std::vector<FormSection> sections;
    for (const ATJudgeKMItem &exam : exams_) {
        const Evaluation evaluation{make<RatingBar>(QRectF(0, 0, 190, 43)),
                                    make<TextRow>("请输入评价意见", longestComment, commentHeight)};
        const auto satisfaction = make<TitledRow>("满意度");
        satisfaction->setAccessoryView(evaluation.stars);
        sections.push_back({.rows = {make<ValueRow>("考试科目", exam.kskmStr), make<ValueRow>("考试日期", exam.ykrq),
                                     satisfaction, evaluation.comment}});
        evaluations_.push_back(evaluation);
    }
    form_ = add<Form>(view()->bounds());
    form_->setSections(std::move(sections));
    form_->setSubmit("提交评价", [this] { submit(); })->setBackgroundColor(0xffa500);
}

PingjiaModel ATJudgeViewController::paramOf(std::size_t exam) const
{
    const auto &[stars, comment] = evaluations_[exam];
    return {.wwlsh = exams_[qsizetype(exam)].wwlsh,
            .myd = stars->stars() > 0 ? QString::number(stars->stars()) : QString(),
            .pjyj = comment->text()};
}

void ATJudgeViewController::submit()
{
    endEditing();
    QList<PingjiaModel> evaluations;
    for (std::size_t exam = 0; exam < evaluations_.size(); ++exam) {
        evaluations << paramOf(exam);
        if (const QString fault = faultOf(evaluations.last()); !fault.isEmpty()) {
            form_->scrollTo({int(exam), 0}, ScrollPosition::Top);
            return makeToast(fault);
        }
    }
    const auto leave = [this] {
        navigationController()->pop(false);
        goOn_();
    };
    ExamManager::shared().pingjia(evaluations, submitted(leave, "提交中...", {}, "评价完成"));
}
