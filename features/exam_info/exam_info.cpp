#include "features/exam_info/exam_info.h"

#include "ui/Toast.h"

void openExamInfo(BaseViewController &)
{
    notBuiltYet("ExamInfoViewController");
}

void openExamPlans(BaseViewController &, bool /*outOfTown*/)
{
    notBuiltYet("PlanListController");
}
