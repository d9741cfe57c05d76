#include "features/plate_choice/ChooseConfirmViewController.h"

#include "features/plate_choice/ChoiceSteps.h"
#include "features/plate_choice/XHPhoneVerifyViewController.h"
#include "ui/CommonManager.h"
#include "ui/Form.h"
#include "ui/PictureCodeRow.h"

ChooseConfirmViewController::ChooseConfirmViewController(NumberChoice choice) : chooseNumModel_(std::move(choice))
{
    setTitle("确认信息");
    offerSegments(*this);
}

void ChooseConfirmViewController::viewDidLoad()
{
    const AppvehxhCheckClsbdhResultData &known = chooseNumModel_->checkClsbdhResultData;
    code_ = make<PictureCodeRow>(
        [fzjg = chooseNumModel_->office.fzjg](Answer<Picture> answer) {
            CommonManager::shared().ywPicture(fzjg, std::move(answer));
        },
        "请输入图形验证码");
    const auto form = add<Form>(view()->bounds());
    form->setHeader(choicePeriod(form->width(), chooseNumModel_->limits));
    form->setSections(
        {{.rows = {make<ValueRow>("牌证发放机关", known.bmmc), make<ValueRow>("可选号牌头", known.hpt),
                   make<ValueRow>("车辆识别代号", known.vehinfo.clsbdh), make<ValueRow>("证件类型", known.sfzmmc),
                   make<ValueRow>("证件号码", known.sfzmhm), make<ValueRow>("所有人", known.xm),
                   make<ValueRow>("手机号码", known.sjhm), make<ValueRow>("住所地址", known.vehinfo.zsxxdz),
                   make<ValueRow>("邮政编码", known.vehinfo.yzbm)}},
         {.rows = {code_}}});
    form->setSubmit("下一步", [this] { nextStep(); });
}

void ChooseConfirmViewController::nextStep()
{
    endEditing();
    if (!isValid(code_->field()->text()))
        return makeToast("请输入验证码");
    ChooseCarNumManager::shared().confirmInfo(chooseNumModel_->office, code_->field()->text(), awaited([this] {
                                                  const AppvehxhCheckClsbdhResultData &known =
                                                      chooseNumModel_->checkClsbdhResultData;
                                                  chooseNumModel_->owner = {.clsbdh = known.vehinfo.clsbdh,
                                                                            .sfzmmc = known.sfzmmc,
                                                                            .sfzmhm = known.sfzmhm,
                                                                            .syr = known.xm,
                                                                            .sjhm = known.sjhm};
                                                  open(make<XHPhoneVerifyViewController>(chooseNumModel_));
                                              }));
}
