#include "features/progress/progress.h"

#include "ui/Toast.h"

void openProgress(BaseViewController &)
{
    notBuiltYet("BusinessProgressController");
}

void openProgressOf(BaseViewController &, const FiledApplication &)
{
    notBuiltYet("BusinessDetailController");
}
