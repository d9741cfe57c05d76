#pragma once

#include "features/payments/ExamFeeManager.h"
#include "ui/LinesRow.h"

/// The row of one exam fee.
class ExamFeeRow : public LinesRow
{
public:
    ExamFeeRow() { setSelectionStyle(SelectionStyle::None); }

    void setData(const PaymentOrderData &fee, const QString &amountCaption = "费用：")
    {
        setLines({{"收费单位：", fee.sfdw}, {"收费项目：", fee.sfxmmc}, {amountCaption, amountRuns(fee.je)}});
    }
    /// With a mark beside it.
    void setChoosable(const PaymentOrderData &fee)
    {
        setData(fee);
        imageView()->setImage(Image::named(fee.isSelected ? "wfselect" : "unwfselect"));
    }
};

/// One row for each fee, only to be read.
inline std::vector<std::shared_ptr<TableCell>> rowsOf(const QList<PaymentOrderData> &fees,
                                                      const QString &amountCaption = "费用：")
{
    std::vector<std::shared_ptr<TableCell>> rows;
    for (const PaymentOrderData &fee : fees) {
        const auto row = make<ExamFeeRow>();
        row->setData(fee, amountCaption);
        rows.push_back(row);
    }
    return rows;
}
