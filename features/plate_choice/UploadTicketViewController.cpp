#include "features/plate_choice/UploadTicketViewController.h"

#include "features/plate_choice/ChoiceSteps.h"
#include "features/plate_choice/ChooseConfirmViewController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/PhotoRow.h"

UploadTicketViewController::UploadTicketViewController(NumberChoice choice) : chooseNumModel_(std::move(choice))
{
    setTitle("上传发票照片");
    offerSegments(*this);
}

void UploadTicketViewController::viewDidLoad()
{
    const AppvehxhCheckUserDefaultResultData &invoice = chooseNumModel_->checkClsbdhResultData.vehinfo;
    photo_ = make<PhotoRow>(PhotoTexts{.title = "发票照片", .hint = "仅限于jpg格式，大小1M以下，必须完整、清晰、可辨"});
    const auto form = add<Form>(view()->bounds());
    form->setHeader(choicePeriod(form->width(), chooseNumModel_->limits));
    form->setSections(
        {{.rows = {make<ValueRow>("发票代码", invoice.fpdm), make<ValueRow>("发票号码", invoice.fphm), photo_}}});
    form->setSubmit("下一步", [this] { nextClick(); });
}

void UploadTicketViewController::nextClick()
{
    if (!photo_->hasPhoto())
        return makeToast("请选择发票照片");
    ChooseCarNumManager::shared().uploadTicketPicture(chooseNumModel_->office, photo_->upload(), awaited([this] {
                                                          open(make<ChooseConfirmViewController>(chooseNumModel_));
                                                      }));
}
