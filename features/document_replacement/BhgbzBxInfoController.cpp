#include "features/document_replacement/BhgbzBxInfoController.h"

#include "features/document_replacement/BhphFillInfoController.h"
#include "features/document_replacement/ReplacementManager.h"
#include "ui/Dates.h"
#include "ui/PhotoRow.h"
#include "ui/PopTimeSelectView.h"
#include "ui/Text.h"

constexpr int months = 12; // for which an insurance runs

BhgbzBxInfoController::BhgbzBxInfoController(const Replacement &replacement) : replacement_(replacement)
{
    setTitle("提交保险资料");
    setBackToHome(true);
}

void BhgbzBxInfoController::viewDidLoad()
{
    const vehsData &car = replacement_.vehicle;
    const InsuranceModel known = fromJson<BhphBusinessModel>(replacement_.check).netVehInsure;
    const QDate today = QDate::currentDate();
    start_ = make<ValueRow>("保险生效日期", validOr(dayString(known.sxrq), dateToDefaultStr(today)));
    start_->onChoose([this] { chooseStart(); });
    end_ =
        make<ValueRow>("保险终止日期", validOr(dayString(known.zzrq), dateToDefaultStr(dateafterMonth(today, months))));
    photo_ = make<PhotoRow>(PhotoTexts{.title = "保险发票照片",
                                       .hint = "温馨提示:\n图片类型必须是jpeg,jpg,png,bmp中的一种,大小不得超过1M。"
                                               "如果上传照片不规范,可能导致申请的业务退办。",
                                       .choice = {.square = true}});
    const auto form = add<Form>(view()->bounds());
    form->setSections(
        {{.rows = {make<ValueRow>("号牌号码", car.hphm), make<ValueRow>("号牌种类", car.hpzlStr), start_, end_}},
         {.rows = {photo_}}});
    form->setSubmit("下一步", [this] { nextStep(); });
}

void BhgbzBxInfoController::chooseStart()
{
    chooseDate({.date = dateSimpleFromString(start_->value())}, whileOpen([this](const QDate &day) {
                   start_->setValue(dateToDefaultStr(day));
                   end_->setValue(dateToDefaultStr(dateafterMonth(day, months)));
               }));
}

QString BhgbzBxInfoController::fault() const
{
    constexpr int mostBytes = 1024 * 1024;
    const QDate end = dateSimpleFromString(end_->value());
    if (!dateSimpleFromString(start_->value()).isValid())
        return "请选择生效日期";
    if (!end.isValid())
        return "请选择终止日期";
    if (end <= QDate::currentDate())
        return "保险终止日期必须大于今天";
    if (!photo_->hasPhoto())
        return "请上传发票照片";
    return photo_->upload().size() > mostBytes ? "图片大小不得超过1M" : QString();
}

void BhgbzBxInfoController::nextStep()
{
    if (const QString why = fault(); !why.isEmpty())
        return makeToast(why);
    const vehsData &car = replacement_.vehicle;
    const InsuranceModel insurance{start_->value(), end_->value(), car.xh, car.hpzl, car.hphm};
    ReplacementManager::shared().saveInsurance(insurance, photo_->upload(), car.fzjg,
                                               awaited([this] { open(make<BhphFillInfoController>(replacement_)); }));
}
