#include "features/payments/PayMethodViewController.h"

#include "features/violations/violations.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/PhoneCodeRow.h"

PayMethodViewController::PayMethodViewController(const HandledViolations &handled)
    : handled_(handled), cashiers_(handled_.cashiers, &Cashier::sytmc, &Cashier::icon)
{
    setTitle("在线支付");
    cashiers_.choose(0);
}

void PayMethodViewController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    std::vector<FormSection> sections{
        {.rows = {make<ValueRow>("业务类型：", "电子监控处理"), make<ValueRow>("业务金额：", handled_.fkje + "元")}},
        {.rows = cashiers_.rows()}};
    if (handled_.needsCode) {
        code_ = make<PhoneCodeRow>();
        code_->button()->onTap([this] {
            const auto request = [this](const Answer<Nothing> &sent) { sendHandlingCode(handled_.bdfzjg, sent); };
            code_->button()->send(*this, request, CodeToasts::RefusalsOnly, "提交中...");
        });
        sections.push_back({.rows = {code_}});
    }
    form->setSections(std::move(sections));
    form->setSubmit("去缴款", [this] { pay(); })->setBackgroundColor(qiroRedColor());
}

void PayMethodViewController::pay()
{
    constexpr int codeLength = 6;
    if (handled_.cashiers.isEmpty())
        return makeToast("暂无可支付的渠道");
    if (code_ && code_->text().size() != codeLength)
        return makeToast("请输入6位手机验证码");
    const auto ordered = [this](const IllegalOrderData &order) {
        openPayment(*this, order.url, "。违法已处理，请从处罚凭证支付");
    };
    completeHandling(code_ ? code_->text() : QString(), handled_.bdfzjg, handled_.cashiers[cashiers_.chosen()].xh,
                     submitted(ordered, "提交中...", {}, "已处理，请从处罚凭证支付"));
}
