#pragma once

#include "features/payments/ExamFeeManager.h"
#include "ui/LinesRow.h"

/// The row of one exam fee.
class ExamFeeRow : public LinesRow
{
public:
    ExamFeeRow() { setSelectionStyle(SelectionStyle::None); }

    void setData(const PaymentOrderData &fee)
    {
        setLines(
            {{"收费单位：", fee.sfdw}, {"收费项目：", fee.sfxmmc}, {"费用：", amountRuns(Money::fromYuan(fee.je))}});
    }
    /// With a mark beside it.
    void setChoosable(const PaymentOrderData &fee)
    {
        setData(fee);
        imageView()->setImage(Image::named(fee.isSelected ? "wfselect" : "unwfselect"));
    }
};

/// One row for each fee, only to be read.
inline std::vector<std::shared_ptr<TableCell>> rowsOf(const QList<PaymentOrderData> &fees)
{
    std::vector<std::shared_ptr<TableCell>> rows;
    for (const PaymentOrderData &fee : fees) {
        const auto row = make<ExamFeeRow>();
        row->setData(fee);
        rows.push_back(row);
    }
    return rows;
}
