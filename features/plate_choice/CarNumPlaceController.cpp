#include "features/plate_choice/CarNumPlaceController.h"

#include "core/ErrorCodeToMsg.h"
#include "features/plate_choice/CgsSelectController.h"
#include "features/plate_choice/ChoiceSteps.h"
#include "features/plate_choice/XHPhoneVerifyViewController.h"
#include "features/regions/regions.h"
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
    setCity(SecurityAuth::shared().registerLocation, IssuingOffice::ofUser());
}

void CarNumPlaceController::setCity(const QString &name, const IssuingOffice &office)
{
    cityName_ = name;
    office_ = office;
    city_->setTitle(filterCity(name));
    form_->update();
}

void CarNumPlaceController::chooseCity()
{
    open(makeProvinceViewController(
        {.chosen = whileOpen([this](const ProcityResultDataProvCity &region) {
             if (isValid(region.ym)) // else nobody there gives numbers
                 setCity(region.csmc, {region.ym, region.fzjg});
         }),
         .registered = whileOpen([this] { setCity(SecurityAuth::shared().registerLocation, IssuingOffice::ofUser()); }),
         .cityTitle = "城市列表"}));
}

void CarNumPlaceController::nextStep()
{
    if (!isValid(cityName_))
        return makeToast("请选择所属城市");
    auto &manager = ChooseCarNumManager::shared();
    manager.startChooseCarNumFzjg(
        office_, awaited([this, &manager, office = office_](const AppvehxhIndexResultData &answer) {
            if (!isValid(answer.zero))
                return open(make<CgsSelectController>(office, answer.one));
            const IssuingOffice begun{office.host, answer.zero};
            manager.checkUserStatusWithFzjg(
                begun, awaited([this, begun](const AppvehxhCheckUserResultData &status) { resume(status, begun); }));
        }));
}

void CarNumPlaceController::resume(const AppvehxhCheckUserResultData &status, const IssuingOffice &office)
{
    if (!status.one || isValid(status.two.hphm))
        return showCertificate(*this, status.two, office);
    const auto choice = std::make_shared<ChooseCarNumModel>();
    choice->office = office;
    choice->limits = *status.one;
    choice->owner = *status.one;
    open(make<XHPhoneVerifyViewController>(choice));
}
