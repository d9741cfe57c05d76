#include "features/progress/CheckReceiptController.h"

#include "features/progress/BusinessProgressManger.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/Text.h"

static std::shared_ptr<TableCell> rowOf(const YqprintResultData &receipt)
{
    const QString text =
        QString("驾驶人：%1\n(身份证明号码 %2)\n因%3于%4申请办理%5业务。您所持机动车驾驶证（档案编号："
                "%6）自%7起停止使用，应于%8办理%5业务。")
            .arg(filterValidStr(receipt.xm), filterValidStr(receipt.sfzmhm), filterValidStr(receipt.yqyystr),
                 filterValidStr(receipt.ywblrq), filterValidStr(receipt.gnidstr), filterValidStr(receipt.dabh),
                 filterValidStr(receipt.yqz), filterValidStr(receipt.yqqz));
    auto row = make<TableCell>();
    row->setSelectionStyle(SelectionStyle::None);
    row->setSeparatorHidden(true);
    row->textLabel()->setText(text);
    row->textLabel()->setMaxLines(0);
    row->textLabel()->setFont(systemFont(14));
    row->textLabel()->setTextColor(darkBlackColor());
    row->textLabel()->setLineSpacing(5);
    return row;
}

CheckReceiptController::CheckReceiptController(const BusinessProgressDetailModel &model) : model_(model)
{
    setTitle("业务回执");
}

void CheckReceiptController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    const auto show = [=](const YqprintResultData &receipt) {
        const QString title = isValid(receipt.gnidstr) ? receipt.gnidstr + "回执" : QString();
        form->setSections({{.rows = {rowOf(receipt)}, .title = title}});
        form->setFooter(make<ImageView>(QRectF(0, 0, form->width(), 5), Image::named("img_juchi")));
    };
    BusinessProgressManger::shared().fetchBusinessReceipt(model_, awaited(show));
}
