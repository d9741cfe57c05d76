#include "features/licence/DLWriteInfoViewController.h"

#include "features/licence/DLCheckWriteInfo.h"
#include "ui/FormRows.h"
#include "ui/PhotoRow.h"
#include "ui/Text.h"

DLWriteInfoViewController::DLWriteInfoViewController(DelayModel extension) : extension_(std::move(extension))
{
    setTitle("资料填写");
    setBackToHome(true);
}

void DLWriteInfoViewController::viewDidLoad()
{
    QStringList reasons;
    for (const DelayReasonModel &reason : extension_.appyqyy)
        reasons.append(reason.yqyyValue);
    reasonRow_ = make<ValueRow>("延期原因", reasons.value(0, "请选择"));
    reasonRow_->offer(reasons, [this](int index) { choose(index); });
    ownWords_ = make<FieldRow>("", "请输入延期具体原因");
    photo_ = make<PhotoRow>(PhotoTexts{
        .title = "延期事由证明照片",
        .hint = "温馨提示:\n"
                "① 因出国（境）原因申请延期，请上传本人申请及护照的影像; \n"
                "② 因服兵役原因申请延期的，请上传本人申请及入伍证明或入伍通知书或士兵证或军官证等证明材料的影像; \n"
                "③图片类型必须是jpeg,jpg,png,bmp中的一种,大小不得超过1M。如果上传照片不规范,可能导致申请的业务退办。",
        .help = "yqyy"});
    form_ = add<Form>(view()->bounds());
    form_->setSubmit("下一步", [this] { next(); });
    choose(reasons.isEmpty() ? -1 : 0);
}

void DLWriteInfoViewController::choose(int reason)
{
    reason_ = reason;
    FormSection why{.rows = {reasonRow_}};
    if (isInOwnWords())
        why.rows.push_back(ownWords_);
    form_->setSections({why, {.rows = {photo_}}});
}

QString DLWriteInfoViewController::fault() const
{
    if (reason_ < 0)
        return "请选择延期原因";
    if (!isValid(isInOwnWords() ? ownWords_->text() : extension_.appyqyy[reason_].yqyyValue))
        return "请输入延期原因";
    return photo_->hasPhoto() ? QString() : "请先上传延期事由证明照片";
}

void DLWriteInfoViewController::next()
{
    endEditing();
    if (const QString wrong = fault(); !wrong.isEmpty())
        return makeToast(wrong);
    DelayModel filled = extension_;
    filled.delayReason = extension_.appyqyy[reason_];
    if (isInOwnWords())
        filled.otherReason = ownWords_->text();
    filled.delayImgData = photo_->upload();
    open(make<DLCheckWriteInfo>(filled));
}
