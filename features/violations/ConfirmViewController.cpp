#include "features/violations/ConfirmViewController.h"

#include "features/violations/HandledRows.h"
#include "features/violations/HandlingRule.h"
#include "features/violations/PaymentViewController.h"
#include "ui/Alert.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/PhoneCodeRow.h"

ConfirmViewController::ConfirmViewController(const IllegalCarModel &car, const QString &bdfzjg,
                                             const IllegalRecordConfirmDataModel &confirmation)
    : carmode_(car), bdfzjg_(bdfzjg), confirmation_(confirmation)
{
    setTitle("确认处理");
    for (const IllegalRecordConfirmModel &record : confirmation_.list)
        fakuan_ += Money::fromYuan(record.fkje);
}

void ConfirmViewController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    std::vector<FormSection> sections{{.rows = handledRows(confirmation_.list)}, {.rows = {acceptance()}}};
    if (confirmation_.needsCode() && !confirmation_.isPaidOnline()) {
        code_ = make<PhoneCodeRow>();
        code_->button()->onTap([this] {
            const auto request = [this](const Answer<Nothing> &sent) { sendHandlingCode(bdfzjg_, sent); };
            code_->button()->send(*this, request, CodeToasts::Outcome, "提交中...");
        });
        sections.insert(sections.begin() + 1, {.rows = {code_}});
    }
    form->setSections(std::move(sections));
    querenbtn_ = form->setSubmit(confirmation_.isPaidOnline() ? "确认并支付" : "完成处理", [this] { askOnceMore(); });
    querenbtn_->setTitleColor(Qt::white, ControlState::Disabled);
    setAccepted(false);
}

std::shared_ptr<TickRow> ConfirmViewController::acceptance()
{
    const auto row = make<TickRow>(QString());
    row->textLabel()->setRuns({{.text = "我确认处罚,接受扣分\n累计罚款："},
                               {.text = fakuan_.text(), .color = qiroRedColor()},
                               {.text = " 记分："},
                               {.text = QString("%1分").arg(pointsOf(confirmation_.list)), .color = qiroRedColor()}});
    row->onTick([this](bool ticked) { setAccepted(ticked); });
    return row;
}

void ConfirmViewController::setAccepted(bool accepted)
{
    querenbtn_->setEnabled(accepted);
    querenbtn_->setBackgroundColor(accepted ? qiroRedColor() : qiroGrayColor());
}

void ConfirmViewController::askOnceMore()
{
    showAlert(
        {.text = "由于数据传输延迟等原因，您通过其他渠道处理的违法记分不能及时累计，请确定在本平台处理违法后未满12分，"
                 "否则您需要承担按规定参加满分学习、考试及其他法律后果。",
         .buttons = {"取消", "确认"},
         .answer = whileOpen([this](int button) {
             if (button == 1)
                 confirmed();
         })});
}

void ConfirmViewController::confirmed()
{
    constexpr int codeLength = 6;
    if (code_ && code_->text().size() != codeLength)
        return makeToast("请输入6位手机验证码");
    if (!confirmation_.isPaidOnline())
        return complete();
    payHandledViolations(*this, {.bdfzjg = bdfzjg_,
                                 .fkje = fakuan_.number(),
                                 .needsCode = confirmation_.needsCode(),
                                 .cashiers = confirmation_.cashiers});
}

void ConfirmViewController::complete()
{
    completeHandling(code_ ? code_->text() : QString(), bdfzjg_, {},
                     submitted([this](const IllegalOrderData &order) { showResult(order); }, "提交中...", {},
                               "已完成，请按处罚凭证到银行缴款"));
}

void ConfirmViewController::showResult(const IllegalOrderData &order)
{
    open(make<PaymentViewController>(carmode_, order.list.isEmpty() ? confirmation_.list : order.list, order.clsj));
}
