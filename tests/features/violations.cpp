#include "features/violations/violations.h"

#include "features/payments/payments.h"
#include "tests/support/ScreenTest.h"
