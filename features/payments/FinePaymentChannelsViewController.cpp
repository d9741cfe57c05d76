#include "features/payments/FinePaymentChannelsViewController.h"

#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

FinePaymentChannelsViewController::FinePaymentChannelsViewController(const QList<FinePayChannelList> &channels,
                                                                     Money total, const QString &fzjg)
    : channels_(channels), rows_(channels, &FinePayChannelList::qdmc, &FinePayChannelList::qdtb), total_(total),
      fzjg_(fzjg)
{
    setTitle("在线支付");
    rows_.choose(0);
}

void FinePaymentChannelsViewController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {make<ValueRow>("业务类型：", "畅途58858罚款缴纳"),
                                 make<ValueRow>("业务金额：", total_.decimals() + "元")}},
                       {.rows = rows_.rows(), .title = "请选择支付渠道"}});
    form->setSubmit("去付款", [this] { chooseChannelToPay(); })->setBackgroundColor(qiroRedColor());
}

void FinePaymentChannelsViewController::chooseChannelToPay()
{
    FineManager::shared().pay(channels_[rows_.chosen()].qddm, fzjg_,
                              submitted([this](const IllegalOrderData &order) { openPayment(*this, order.url); }));
}
