#include "features/progress/progress.h"

#include "features/progress/SubmittedController.h"

void openProgress(BaseViewController &)
{
    notBuiltYet("BusinessProgressController");
}

void openProgressOf(BaseViewController &, const FiledApplication &)
{
    notBuiltYet("BusinessDetailController");
}

void openSubmitted(BaseViewController &from, const Submitted &application)
{
    from.open(make<SubmittedController>(application));
}
