#include "features/plate_choice/CarNumPlaceController.h"

#include "core/ErrorCodeToMsg.h"
#include "features/plate_choice/CgsSelectController.h"
#include "features/plate_choice/ChoiceSteps.h"
#include "features/plate_choice/XHPhoneVerifyViewController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

void CarNumPlaceController::viewDidLoad()
{
    city_ = make<ValueRow>();
    city_->onChoose([this] { chooseCity(); });
    form_ = add<Form>(view()->bounds());
    form_->setSections(
        {{.rows = {city_}, .title = "● 请您按身份证明或居住暂住证明记载的住所地址选择相应地的省份和城市。"}});
    form_->setSubmit("下一步", [this] { nextStep(); });
    setCity(ownRegion());
}

void CarNumPlaceController::setCity(const ProcityResultDataProvCity &region)
{
    region_ = region;
    city_->setTitle(region.csmc.split(' ').value(1, region.csmc)); // without the province's name
    form_->update();
}

void CarNumPlaceController::chooseCity()
{
    chooseRegion(*this, [this](const ProcityResultDataProvCity &region) { setCity(region); },
                 {.cityTitle = "城市列表"});
}

void CarNumPlaceController::nextStep()
{
    if (!isValid(region_.csmc))
        return makeToast("请选择所属城市");
    auto &manager = ChooseCarNumManager::shared();
    const IssuingOffice office = IssuingOffice::of(region_);
    manager.startChooseCarNumFzjg(
        office, awaited([this, &manager, office](const AppvehxhIndexResultData &answer) {
            if (!isValid(answer.zero))
                return open(make<CgsSelectController>(office, answer.one));
            const IssuingOffice begun{office.host, answer.zero};
            manager.checkUserStatusWithFzjg(
                begun, awaited([this, begun](const AppvehxhCheckUserResultData &status) { resume(status, begun); }));
        }));
}

void CarNumPlaceController::resume(const AppvehxhCheckUserResultData &status, const IssuingOffice &office)
{
    if (isValid(status.two.hphm))
        return showCertificate(*this, status.two, office);
    if (!status.one)
        return makeToast(ErrorCodeToMsg::errorToMsg(ResultCodeList::UnknownData));
    const auto choice = std::make_shared<ChooseCarNumModel>(office, *status.one);
    choice->owner = *status.one;
    open(make<XHPhoneVerifyViewController>(choice));
}
