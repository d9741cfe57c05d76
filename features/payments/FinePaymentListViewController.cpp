#include "features/payments/FinePaymentListViewController.h"

#include "features/payments/ConfirmHandleFineViewController.h"
#include "features/payments/FinePaymentCell.h"
#include "features/payments/PunishMainController.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/Form.h"

void FinePaymentListViewController::viewDidLoad()
{
    navigationItem().right = {barButton(Image::named("jifen_01"), [this] { enterPunishList(); }),
                              barButton(Image::named("icon_search"), [this] { open(make<PunishMainController>()); })};

    const auto footer = add<SubmitFooter>(view()->width(), "确定", [this] { continueToPay(); });
    footer->setBottom(view()->height());
    view()->setBackgroundColor(TableView::groupedBackground());
    table_ = add<TableView>(QRectF(0, 0, view()->width(), footer->top()), TableStyle::Grouped);
    table_->setSeparatorInset(0);
    table_->setSource(this);
    fines_.start(*this, table_, "暂无罚款缴纳信息", [this](const auto &page) {
        FineManager::shared().fines(page.number, page.answer([this](const FinePaymentList &list) {
            if (!list.tickets.isEmpty())
                isMultiSelected_ = list.sfdtcl;
            return list.tickets;
        }));
    });
}

std::shared_ptr<TableCell> FinePaymentListViewController::cellForRow(const IndexPath &path)
{
    const auto cell = table_->dequeue<FinePaymentCell>("FinePaymentCell");
    cell->setChoosable(fines_.rows()[path.row]);
    return cell;
}

QString FinePaymentListViewController::headerTitle(int)
{
    return "温馨提示：系统默认查询本人驾驶证所在地平台的罚款记录，您也可通过输入有效的决定书编号查询并处理";
}

QList<FinePaymentData> FinePaymentListViewController::chosen() const
{
    QList<FinePaymentData> fines;
    std::ranges::copy_if(fines_.rows(), std::back_inserter(fines), &FinePaymentData::isSelected);
    return fines;
}

QString FinePaymentListViewController::objection(const FinePaymentData &fine) const
{
    if (fine.zfqd != u"1")
        return "该条罚款缴纳暂无支付渠道";
    const auto others = chosen();
    if (others.isEmpty())
        return {};
    if (!isMultiSelected_)
        return "只可以选择一条罚款缴纳";
    return others.first().bdfzjg == fine.bdfzjg ? QString() : "不能处理发证机关不同的罚款缴纳";
}

void FinePaymentListViewController::didSelectRow(const IndexPath &path)
{
    FinePaymentData &fine = fines_.rows()[path.row];
    if (const QString why = fine.isSelected ? QString() : objection(fine); !why.isEmpty())
        return makeToast(why);
    fine.isSelected = !fine.isSelected;
    table_->reloadRows({path});
}

void FinePaymentListViewController::continueToPay()
{
    if (const auto fines = chosen(); fines.isEmpty())
        makeToast("请先选择至少一条罚款缴纳记录");
    else
        payFines(*this, fines);
}

void FinePaymentListViewController::enterPunishList()
{
    FineManager::shared().orders(awaited([this](const QList<IllegalOrderHistoryData> &orders) {
        if (orders.isEmpty())
            showAlert({.text = "罚款缴纳凭证暂时没有数据"});
        else
            openVouchers(*this, orders);
    }));
}
