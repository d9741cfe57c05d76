#include "features/payments/FinePaymentCell.h"

#include "ui/Colors.h"
#include "ui/Text.h"

void FinePaymentCell::setData(const FinePaymentData &fine)
{
    setLines({{"当事人：", fine.dsr},
              {"决定书编号：", fine.jdsbh},
              {"号牌号码：", fine.hphm},
              {"号牌种类：", fine.hpzlStr},
              {"缴款金额：", amountRuns(fine.fkje)},
              {"滞纳金：", amountRuns(Money::fromYuan(fine.znj))},
              {"处理时间：", {{.text = filterValidStr(fine.clsj), .color = qiroGrayColor()}}}});
}

void FinePaymentCell::setChoosable(const FinePaymentData &fine)
{
    setData(fine);
    imageView()->setImage(Image::named(fine.zfqd == u"0" ? "wfwarn" : fine.isSelected ? "wfselect" : "unwfselect"));
}
