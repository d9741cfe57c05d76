#include "features/payments/ExamCostCredentialDetailViewController.h"

#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/LinesRow.h"
#include "ui/Text.h"
#include "ui/UIPresentModalViewController.h"

namespace {

std::shared_ptr<TableCell> feeRow(const QString &name, const QString &amount, bool bold = false)
{
    auto row = make<TableCell>(CellStyle::Value);
    row->setSelectionStyle(SelectionStyle::None);
    row->textLabel()->setText(filterValidStr(name));
    row->textLabel()->setMaxLines(0);
    row->detailLabel()->setText(filterValidStr(amount));
    for (const auto &label : {row->textLabel(), row->detailLabel()}) {
        label->setFont(systemFont(15, bold));
        label->setTextColor(darkBlackColor());
    }
    return row;
}

void enlarge(const Image &code)
{
    constexpr qreal side = 200;
    showWithContentView(make<ImageView>(QRectF(0, 0, side, side), code));
}

std::shared_ptr<TableCell> rowOf(const ExamFee &fee)
{
    constexpr int side = 30;
    auto row = feeRow(fee.sfxmmc, fee.je);
    const Image code = Image::fromData(QByteArray::fromBase64(fee.qrcode.toLatin1()));
    if (!code.isNull()) {
        row->imageView()->setImage(code.pixels().scaled(side, side, Qt::KeepAspectRatio, Qt::SmoothTransformation));
        row->onTap([code] { enlarge(code); });
    }
    return row;
}

} // namespace

ExamCostCredentialDetailViewController::ExamCostCredentialDetailViewController(const ExamFeeCredentialData &data)
    : data_(data)
{
    setTitle("考试费缴纳");
}

void ExamCostCredentialDetailViewController::viewDidLoad()
{
    const auto head = linesRow({{"考生身份证明号码：", data_.sfzmhm},
                                {"姓名：", data_.xm},
                                {"支付订单号：", data_.zfddh},
                                {"总金额：", amountRuns(data_.zje)}});
    FormSection fees{.rows = {feeRow("收费项目名称", "金额(元)", true)}};
    for (const ExamFee &fee : data_.details)
        fees.rows.push_back(rowOf(fee));
    add<Form>(view()->bounds())->setSections({{.rows = {head}}, fees});
}
