#include "features/document_replacement/BhphFillInfoController.h"

#include "features/document_replacement/BhphSubmitViewController.h"
#include "ui/RadioButtons.h"
#include "ui/Text.h"

namespace {

class KindRow : public TitledRow
{
public:
    KindRow(const QStringList &kinds, std::function<void(int)> chosen)
        : TitledRow("业务类型"), buttons_(contentView()->add<RadioButtons>(QRectF(), kinds))
    {
        setSelectionStyle(SelectionStyle::None);
        buttons_->onChoose(std::move(chosen));
    }

protected:
    void layoutSubviews() override
    {
        TitledRow::layoutSubviews();
        buttons_->setFrame(roomBesideTitle());
    }

private:
    std::shared_ptr<RadioButtons> buttons_;
};

template<class Reason>
QStringList textsOf(const QList<Reason> &reasons)
{
    QStringList texts;
    std::ranges::transform(reasons, std::back_inserter(texts), &Reason::ywyyValue);
    return texts;
}

} // namespace

BhphFillInfoController::BhphFillInfoController(const Replacement &replacement)
    : application_{.kind = replacementKind(replacement.style, 0),
                   .car = replacement.vehicle,
                   .business = fromJson<BhphBusinessModel>(replacement.check)}
{
    setTitle("资料填写");
    setBackToHome(true);
    if (!isPlate())
        application_.business.vehsflp.clear(); // a temporary plate comes with plates only
}

void BhphFillInfoController::viewDidLoad()
{
    kind_ = makeKindRow();
    reason_ = make<ValueRow>("申请原因");
    material_ = make<ValueRow>("提供材料");
    makeDeliveries();
    form_ = add<Form>(view()->bounds());
    form_->setSubmit("下一步", [this] { nextStep(); });
    chooseKind(0);
    showRows();
}

/// A sticker is only replaced; the others are replaced or exchanged.
std::shared_ptr<TableCell> BhphFillInfoController::makeKindRow()
{
    const BhphBusinessModel &business = application_.business;
    if (application_.kind.name.isEmpty())
        return make<ValueRow>("业务类型", business.appywmc);
    return make<KindRow>(textsOf(business.appywyy.first(qMin(2, business.appywyy.size()))),
                         [this](int number) { chooseKind(number); });
}

void BhphFillInfoController::makeDeliveries()
{
    DeliveryQuestion question = application_.deliveryQuestion();
    const auto [canBePosted, canBePickedUp] = deliveryRules(application_.business, isPlate());
    question.isPlate = isPlate();
    question.canBePosted = canBePosted;
    question.canBePickedUp = canBePickedUp;
    if (isPlate())
        question.noAddress = "请选择号牌邮寄地址";
    delivery_ = std::make_unique<DeliveryRows>(*this, question);

    const auto rules = temporaryPlateRules(application_.business, delivery_->delivery().isPosted);
    if (!rules)
        return;
    question.noAddress = "请选择临牌邮寄地址";
    question.canBePosted = true;
    question.canBePickedUp = rules->canBePickedUp;
    temporaryPlate_ = std::make_unique<DeliveryRows>(*this, question, delivery_.get());
    wantsTemporaryPlate_ = make<TickRow>("需要临时号牌", true);
    wantsTemporaryPlate_->onTick([this](bool) { showRows(); });
    delivery_->onWay([this] { showRows(); });
}

void BhphFillInfoController::chooseKind(int number)
{
    const BhphBusinessModel &business = application_.business;
    application_.kind = replacementKind(application_.kind.style, number);
    application_.ywyy = business.appywyy.value(number);
    const QList<Appsqyy> reasons = business.reasonsFor(application_.ywyy);
    application_.sqyy = reasons.value(0);
    reason_->setValue(validOr(application_.sqyy.ywyyValue, "请选择"));
    reason_->offer(
        textsOf(reasons), [this, reasons](int index) { application_.sqyy = reasons[index]; },
        isPlate() ? "选择申请原因" : "");
    material_->setValue(application_.kind.material);
    form_->update();
}

void BhphFillInfoController::showRows()
{
    std::vector<FormSection> sections{{.rows = {kind_, reason_}}, {.rows = delivery_->rows()}};
    if (!application_.kind.material.isEmpty())
        sections[0].rows.push_back(material_);
    if (const auto rules = temporaryPlateRules(application_.business, delivery_->delivery().isPosted)) {
        if (!rules->isOptional)
            wantsTemporaryPlate_->setTicked(true);
        temporaryPlate_->allow(true, rules->canBePickedUp);
        sections.push_back({.rows = {wantsTemporaryPlate_}});
        if (wantsTemporaryPlate_->isTicked())
            std::ranges::copy(temporaryPlate_->rows(), std::back_inserter(sections.back().rows));
    }
    form_->setSections(std::move(sections));
}

/// A missing station is told before a missing reason, an address after it.
QString BhphFillInfoController::fault() const
{
    std::vector<const DeliveryRows *> documents{delivery_.get()};
    if (application_.temporaryPlate)
        documents.push_back(temporaryPlate_.get());
    QString station, address;
    for (const DeliveryRows *document : documents) {
        QString &first = document->delivery().isPosted ? address : station;
        if (first.isEmpty())
            first = document->fault();
    }
    return firstFault({{!station.isEmpty(), station},
                       {application_.sqyy.ywyyKey.isEmpty(), "请选择申请原因"},
                       {!address.isEmpty(), address}});
}

void BhphFillInfoController::nextStep()
{
    application_.delivery = delivery_->delivery();
    application_.temporaryPlate.reset();
    if (wantsTemporaryPlate_ && wantsTemporaryPlate_->isTicked())
        application_.temporaryPlate = temporaryPlate_->delivery();
    if (const QString why = fault(); !why.isEmpty())
        return makeToast(why);
    open(make<BhphSubmitViewController>(application_));
}
