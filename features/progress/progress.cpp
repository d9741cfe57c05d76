#include "features/progress/progress.h"

#include "features/progress/BusinessDetailController.h"
#include "features/progress/BusinessProgressController.h"
#include "features/progress/CheckIllegalController.h"
#include "features/progress/SubmittedController.h"

void openProgress(BaseViewController &from)
{
    from.open(make<BusinessProgressController>());
}

void openProgressOf(BaseViewController &from, const FiledApplication &application)
{
    if (application.ywlb == u"3")
        from.open(make<CheckIllegalController>(application));
    else
        from.open(make<BusinessDetailController>(application));
}

void openSubmitted(BaseViewController &from, const Submitted &application)
{
    from.open(make<SubmittedController>(application));
}
