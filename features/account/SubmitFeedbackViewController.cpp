#include "features/account/SubmitFeedbackViewController.h"

#include "features/account/FeedBackListViewController.h"
#include "features/account/FeedbackManager.h"
#include "ui/Colors.h"
#include "ui/FitHeight.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/PhotoRow.h"
#include "ui/Text.h"
#include "ui/UIPopoverListView.h"

namespace {

std::shared_ptr<Label> greeting(qreal width)
{
    constexpr qreal side = 10;
    auto label = make<Label>(
        QRectF(0, 0, width, 0),
        "尊敬的用户：您好！为了给您提供更好的服务，我们希望收集您使用畅途58858移动客户端时的看法或建议。对您的配合"
        "和支持表示衷心感谢！");
    label->setInsets({side, side, side, 0});
    label->setFont(systemFont(13));
    label->setTextColor(qiroGrayColor());
    label->setMaxLines(0);
    fitHeight(*label);
    return label;
}

} // namespace

SubmitFeedbackViewController::SubmitFeedbackViewController(const FeedbackListData &earlier) : earlierType_(earlier.gnfl)
{
    setTitle("提交意见反馈");
}

void SubmitFeedbackViewController::viewDidLoad()
{
    typeRow_ = make<ValueRow>("反馈类型", "请选择");
    typeRow_->onChoose([this] { chooseType(); });
    textRow_ = make<TextRow>("请输入反馈内容");
    textRow_->setSeparatorHidden(true);
    photoRow_ = make<PhotoRow>(PhotoTexts{
        .title = {},
        .hint = "友情提示：如果上传图片，可以更有效的帮助我们排查问题。",
        .choice = {.title = "图片大小不得超过3M", .library = "从手机相册中选择", .square = true},
        .small = true,
    });
    const auto form = add<Form>(view()->bounds());
    form->setHeader(greeting(form->width()));
    form->setSections({{.rows = {typeRow_, textRow_, photoRow_}}});
    form->setSubmit("确定", [this] { submit(); });
    loadTypes();
}

void SubmitFeedbackViewController::loadTypes()
{
    FeedbackManager::shared().feedbackTypes(awaited([this](const FeedbackTypeList &list) {
        types_ = list.fzjglist;
        const auto earlier = std::ranges::find(types_, earlierType_, &FeedbackType::dmz);
        if (!type_ && isValid(earlierType_) && earlier != types_.end())
            setType(*earlier);
    }));
}

void SubmitFeedbackViewController::chooseType()
{
    endEditing();
    if (types_.isEmpty())
        return loadTypes();
    QStringList labels;
    for (const FeedbackType &type : types_)
        labels << filterValidStr(type.dmsm1);
    chooseFrom("反馈类型", labels, typeRow_->value(), whileOpen([this](int index) { setType(types_[index]); }));
}

void SubmitFeedbackViewController::setType(const FeedbackType &type)
{
    type_ = type;
    typeRow_->setValue(filterValidStr(type.dmsm1));
}

void SubmitFeedbackViewController::submit()
{
    endEditing();
    if (!type_)
        return makeToast("请选择反馈类型");
    if (!isValid(textRow_->text()))
        return makeToast("请填写反馈内容");
    FeedbackManager::shared().submitFeedback({.fknr = textRow_->text(), .gnfl = type_->dmz}, photoRow_->upload(),
                                             submitted([this] { open(make<FeedBackListViewController>()); }));
}
