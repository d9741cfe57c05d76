#include "features/binding/ApplyUnitDetailViewController.h"

#include "features/binding/UnitChoiceRow.h"
#include "ui/Form.h"

ApplyUnitDetailViewController::ApplyUnitDetailViewController(Affiliation vehicle, SearUnitEntity unit,
                                                             std::function<void()> done)
    : vehicle_(std::move(vehicle)), unit_(std::move(unit)), done_(std::move(done))
{
    setTitle("绑定单位申请");
}

void ApplyUnitDetailViewController::viewDidLoad()
{
    static const UnitChoices ranges = {{"1", "省内"}, {"2", "省际"}}, yesOrNo = {{"1", "是"}, {"2", "否"}};
    type_ = make<UnitChoiceRow>("营运类型", operationTypes());
    range_ = make<UnitChoiceRow>("营运范围", ranges);
    recorder_ = make<UnitChoiceRow>("行驶记录仪", yesOrNo);
    gps_ = make<UnitChoiceRow>("GPS", yesOrNo);

    const auto form = add<Form>(view()->bounds());
    form->setSections(
        {{.rows = {make<ValueRow>("号牌种类", vehicle_.hpzlStr), make<ValueRow>("号牌号码", vehicle_.hphm),
                   make<ValueRow>("企业编号", unit_.qybh), make<ValueRow>("单位名称", unit_.dwmc)}},
         {.rows = {type_, range_, recorder_, gps_}}});
    form->setSubmit("提交", [this] { submit(); });
}

void ApplyUnitDetailViewController::submit()
{
    for (const auto &[row, missing] : {std::pair{type_, "请选择营运类型"},
                                       {range_, "请选择运输范围"},
                                       {recorder_, "请选择行驶记录仪"},
                                       {gps_, "请选择GPS"}})
        if (row->code().isEmpty())
            return makeToast(missing);
    const BindjiCarParam application{.xh = vehicle_.xh,
                                     .hpzl = vehicle_.hpzl,
                                     .hpzlStr = vehicle_.hpzlStr,
                                     .hphm = vehicle_.hphm,
                                     .qybh = unit_.qybh,
                                     .sfxsjly = recorder_->code(),
                                     .sfgps = gps_->code(),
                                     .yylx = type_->code(),
                                     .jlzt = "1",
                                     .ysfw = range_->code(),
                                     .aqlxdh = unit_.aqlxdh,
                                     .aqlxr = unit_.aqlxr,
                                     .aqsjhm = unit_.aqsjhm,
                                     .qyfzjg = unit_.fzjg};
    UnitManager::shared().bindCar(application, submitted(done_, "绑定中..."));
}
