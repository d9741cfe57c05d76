#include "features/licence/LqfsViewController.h"

#include "features/licence/QrtjViewController.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

LqfsViewController::LqfsViewController(BhDrverModel renewal) : renewal_(std::move(renewal))
{
    setTitle(renewal_.businessStyle == BusinessStyle::OverAgeRenewal ? "资料填写" : "选择取件方式");
    setBackToHome(true);
}

void LqfsViewController::viewDidLoad()
{
    delivery_ = std::make_unique<DeliveryRows>(
        *this,
        DeliveryQuestion{.fzjg = renewal_.drv.fzjg, .businessType = "2", .canBePickedUp = renewal_.hzywsfzq == u"1"});
    FormSection choices;
    if (renewal_.businessStyle == BusinessStyle::OverAgeRenewal)
        choices = classRows();
    std::ranges::move(delivery_->rows(), std::back_inserter(choices.rows));
    const auto form = add<Form>(view()->bounds());
    form->setSections({choices});
    form->setSubmit("下一步", [this] { next(); });
}

FormSection LqfsViewController::classRows()
{
    constexpr int codeLength = 2; // of the one that can be chosen
    static const QStringList classes{"C1", "C2"};
    const auto chosen = make<ValueRow>("降级后车型", validOr(renewal_.xzjcx.left(codeLength), classes.first()));
    const auto all = make<ValueRow>("降级后准驾车型", renewal_.xzjcx);
    if (renewal_.hz == u"2")
        chosen->setValue("F");
    else
        chosen->offer(classes, [=, this](int index) {
            if (renewal_.xzjcx.size() >= codeLength)
                renewal_.xzjcx.replace(0, codeLength, classes[index]);
            all->setValue(renewal_.xzjcx);
        });
    return {.rows = {make<ValueRow>("原准驾车型", renewal_.drv.zjcx), make<ValueRow>("需降级车型", renewal_.zjcx2),
                     chosen, all},
            .title = "请选择降级后车型"};
}

void LqfsViewController::next()
{
    if (const QString fault = delivery_->fault(); !fault.isEmpty())
        return makeToast(fault);
    renewal_.delivery = delivery_->delivery();
    open(make<QrtjViewController>(renewal_));
}
