#pragma once

#include "features/payments/FineManager.h"
#include "ui/LinesRow.h"

/// The row of a fine.
class FinePaymentCell : public LinesRow
{
public:
    FinePaymentCell() { setSelectionStyle(SelectionStyle::None); }

    void setData(const FinePaymentData &fine);
    /// With a mark beside it: chosen, not chosen, or not to be paid online.
    void setChoosable(const FinePaymentData &fine);
};
