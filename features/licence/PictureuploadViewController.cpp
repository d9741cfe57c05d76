#include "features/licence/PictureuploadViewController.h"

#include "features/licence/LicenceManager.h"
#include "platform/NavigationController.h"
#include "ui/Colors.h"
#include "ui/Dates.h"
#include "ui/FormRows.h"
#include "ui/PhotoRow.h"
#include "ui/UIPresentModalViewController.h"

namespace {

const QString pageTitle = "提交驾驶证照片";
constexpr auto sample = "jszzp";

FormSection holder(const checkDrivedataResult &state)
{
    return {.rows = {make<ValueRow>("姓名", state.xm), make<ValueRow>("驾驶证照片状态", state.zt)}};
}

FormSection submission(const checkDriveflowsResult &flow)
{
    const QString time = getDateStringByFormat(flow.sqsj, "yyyy-MM-dd HH:mm:ss", "yyyy-MM-dd HH:mm");
    return {.rows = {make<ValueRow>("业务流水号", flow.wwlsh), make<ValueRow>("申请时间", time),
                     make<ValueRow>("业务状态", flow.ywzt)}};
}

FormSection signFirst()
{
    const auto hint = make<TableCell>();
    hint->setSelectionStyle(SelectionStyle::None);
    hint->imageView()->setImage(Image::named("warning"));
    hint->textLabel()->setFont(systemFont(13));
    hint->textLabel()->setTextColor(midBlackColor());
    hint->textLabel()->setMaxLines(0);
    hint->textLabel()->setText("面签用户可上传驾驶证照片，您不是面签用户，请先去车管所完成面签。");
    return {.rows = {hint}};
}

} // namespace

FactsPage photoStatus(const checkDrivedataResult &state, std::size_t screensKept)
{
    std::vector<FormSection> sections{holder(state)};
    if (!state.flows.isEmpty())
        sections.push_back(submission(state.flows.front()));
    return {.title = pageTitle, .sections = std::move(sections), .screensKept = screensKept};
}

FactsPage photoRefused(const checkDrivedataResult &state)
{
    return {.title = pageTitle, .sections = {holder(state), signFirst()}};
}

PictureuploadViewController::PictureuploadViewController(checkDrivedataResult state) : state_(std::move(state))
{
    setTitle(pageTitle);
}

void PictureuploadViewController::viewDidLoad()
{
    photo_ = make<PhotoRow>(PhotoTexts{.title = "驾驶证照片",
                                       .hint = "温馨提示:\n图片类型必须是jpeg,jpg,png,bmp中的一种,大小不得超过1M。"
                                               "如果上传照片不规范,可能会导致申请的业务退办。",
                                       .help = sample,
                                       .choice = {.title = {}}});
    const auto form = add<Form>(view()->bounds());
    form->setSections({holder(state_), {.rows = {photo_}}});
    form->setSubmit("确定", [this] { send(); });
    showWithContentView(make<ImageView>(Image::named(sample)));
}

void PictureuploadViewController::send()
{
    if (!photo_->hasPhoto())
        return makeToast("请上传驾驶证照片");
    const auto saved = [this](const checkDrivedataResult &state) {
        const std::size_t below = navigationController()->viewControllers().size() - 1;
        open(make<FactsController>(photoStatus(state, below)));
    };
    LicenceManager::shared().savePhoto(photo_->upload(), submitted(saved, "上传照片中..."));
}
