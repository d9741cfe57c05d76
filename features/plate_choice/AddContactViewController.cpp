#include "features/plate_choice/AddContactViewController.h"

#include "features/plate_choice/ChoiceSteps.h"
#include "platform/NavigationController.h"
#include "ui/Buttons.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

AddContactViewController::AddContactViewController(NumberChoice choice) : chooseNumModel_(std::move(choice))
{
    setTitle("选号方式");
    offerSegments(*this);
}

void AddContactViewController::viewDidLoad()
{
    const PlateOwner &owner = chooseNumModel_->owner;
    const auto form = add<Form>(view()->bounds());
    form->setHeader(choicePeriod(form->width(), chooseNumModel_->limits));
    form->setSections({{.rows = {make<ValueRow>("车辆识别代号", owner.clsbdh), make<ValueRow>("证件类型", owner.sfzmmc),
                                 make<ValueRow>("证件号码", hideSFZMSubString(owner.sfzmhm)),
                                 make<ValueRow>("所有人", owner.syr), make<ValueRow>("手机号码", owner.sjhm)}}});
    form->setFooter(ways());
}

std::shared_ptr<View> AddContactViewController::ways()
{
    constexpr qreal side = 15, high = 44;
    const qreal wide = (view()->width() - 3 * side) / 2;
    auto buttons = make<View>(QRectF(0, 0, view()->width(), high + 2 * side));
    buttons->addSubview(
        blueButton({side, side, wide, high}, "自编选号", [this] { chooseOwnNumber(*this, chooseNumModel_); }));
    buttons->addSubview(blueButton({wide + 2 * side, side, wide, high}, "随机选号",
                                   [this] { chooseRandomNumber(*this, chooseNumModel_); }));
    return buttons;
}

void AddContactViewController::back()
{
    navigationController()->popToRoot();
}
