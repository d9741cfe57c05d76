#include "features/payments/ConfirmHandleFineViewController.h"

#include "features/payments/FinePaymentCell.h"
#include "features/payments/FinePaymentChannelsViewController.h"
#include "ui/CljyXzViewController.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

void payFines(BaseViewController &from, const QList<FinePaymentData> &fines)
{
    const auto openNotice = [&from, fines] {
        const auto confirm = [fines](BaseViewController &notice) {
            notice.open(make<ConfirmHandleFineViewController>(fines));
        };
        from.open(make<CljyXzViewController>(BusinessNotice{
            .businessStyle = BusinessStyle::FinePayment, .fzjg = fines.first().bdfzjg, .agreed = confirm}));
    };
    FineManager::shared().check(fines, from.awaited(openNotice, "验证中..."));
}

ConfirmHandleFineViewController::ConfirmHandleFineViewController(const QList<FinePaymentData> &fines) : fines_(fines)
{
    setTitle("确认处理");
    for (const FinePaymentData &fine : fines)
        total_ += fine.total();
}

void ConfirmHandleFineViewController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    FormSection fines;
    for (const FinePaymentData &fine : fines_) {
        const auto row = make<FinePaymentCell>();
        row->setData(fine);
        fines.rows.push_back(row);
    }
    const auto agree = make<TickRow>("");
    agree->textLabel()->setRuns(amountRuns("累计缴纳：", total_));
    form->setSections({fines, {.rows = {agree}}});

    const auto pay = form->setSubmit("确定并支付", [this] { makeSureAndPay(); });
    pay->setTitleColor(Qt::white, ControlState::Disabled);
    const auto allow = [pay](bool allowed) {
        pay->setEnabled(allowed);
        pay->setBackgroundColor(allowed ? qiroBlueColor() : Qt::lightGray);
    };
    allow(false);
    agree->onTick(allow);
}

void ConfirmHandleFineViewController::makeSureAndPay()
{
    const auto choose = [this](const QList<FinePayChannelList> &channels) {
        if (channels.isEmpty())
            return makeToast("暂无可支付的渠道");
        open(make<FinePaymentChannelsViewController>(channels, total_, fines_.first().bdfzjg));
    };
    FineManager::shared().payMethods(fines_.first().bdfzjg, awaited(choose, "获取中..."));
}
