#include "features/payments/PunishMainController.h"

#include "features/payments/ConfirmHandleFineViewController.h"
#include "features/payments/FinePaymentCell.h"
#include "platform/TextField.h"
#include "ui/Colors.h"
#include "ui/Form.h"

void PunishMainController::viewDidLoad()
{
    view()->setBackgroundColor(TableView::groupedBackground());
    addInputField();
    const qreal top = inputField_->bottom() + 10;
    found_ = add<Form>(QRectF(0, top, view()->width(), view()->height() - top));
}

void PunishMainController::addInputField()
{
    constexpr qreal height = 36, side = 20;
    inputField_ = add<TextField>(QRectF(side, 10, view()->width() - 2 * side, height), "请输入决定书编号");
    inputField_->setFont(systemFont(16));
    inputField_->setBackgroundColor(Qt::white);
    inputField_->setBorder(1, qiroBlueColor());
    inputField_->setCornerRadius(height / 2);
    inputField_->setCapitals(Capitals::AllCharacters);
    inputField_->setReturnKey(ReturnKey::Done);
    inputField_->setClearButton(true);
    inputField_->setLeftView(make<View>(QRectF(0, 0, 15, height)));
    const auto button = make<Button>(QRectF(0, 0, height, height), QString(), [this] { search(); });
    button->setImage(Image::named("search_icon"));
    inputField_->setRightView(button);
    inputField_->onReturn([this] { search(); });
}

void PunishMainController::search()
{
    constexpr int numberLength = 16;
    endEditing();
    const QString number = inputField_->text();
    if (number.isEmpty())
        return makeToast("请先输入决定书编号");
    if (number.size() != numberLength)
        return makeToast("输入决定书编号位数不正确");
    FineManager::shared().findByDecision(
        number, awaited([this](const FinePaymentList &list) { show(list.tickets); }, "获取中..."));
}

void PunishMainController::show(const QList<FinePaymentData> &fines)
{
    if (fines.isEmpty())
        return makeToast("未找到与当前决定书编号相符的罚款记录，请确认输入的决定书编号是否正确");
    std::vector<std::shared_ptr<TableCell>> rows;
    for (const FinePaymentData &fine : fines) {
        const auto row = make<FinePaymentCell>();
        row->setData(fine);
        rows.push_back(row);
    }
    found_->setSections({{.rows = std::move(rows)}});
    found_->setSubmit("马上缴款", [this, fine = fines.first()] { goForPayment(fine); });
}

void PunishMainController::goForPayment(const FinePaymentData &fine)
{
    endEditing();
    if (fine.zfqd == u"0")
        return makeToast("暂无支付渠道");
    payFines(*this, {fine});
}
