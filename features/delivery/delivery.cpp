#include "features/delivery/delivery.h"

#include "ui/Toast.h"

void openAddresses(BaseViewController &)
{
    notBuiltYet("SelectDzglViewController");
}
