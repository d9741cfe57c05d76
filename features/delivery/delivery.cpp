#include "features/delivery/delivery.h"

#include "features/delivery/DzglViewController.h"

void openAddresses(BaseViewController &from)
{
    from.open(make<DzglViewController>());
}
