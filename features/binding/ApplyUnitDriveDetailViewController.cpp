#include "features/binding/ApplyUnitDriveDetailViewController.h"

#include "features/binding/UnitChoiceRow.h"
#include "ui/Dates.h"
#include "ui/Form.h"
#include "ui/PopTimeSelectView.h"

static QString driverNumber()
{
    return SecurityAuth::shared().userinfo.userinfo.sfzmhm;
}

ApplyUnitDriveDetailViewController::ApplyUnitDriveDetailViewController(Affiliation licence, SearUnitEntity unit,
                                                                       std::function<void()> done)
    : licence_(std::move(licence)), unit_(std::move(unit)), done_(std::move(done))
{
    setTitle("绑定单位申请");
}

void ApplyUnitDriveDetailViewController::viewDidLoad()
{
    type_ = make<UnitChoiceRow>("营运类型", operationTypes());
    certificate_ = make<FieldRow>("从业资格证编号", "请输入");
    issued_ = make<ValueRow>("从业资格发证日期", "请选择");
    issued_->onChoose([this] { chooseIssueDate(); });

    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {make<ValueRow>("驾驶证号", driverNumber()), make<ValueRow>("档案编号", licence_.dabh),
                                 make<ValueRow>("企业编号", unit_.qybh), make<ValueRow>("单位名称", unit_.dwmc)}},
                       {.rows = {type_, certificate_, issued_}}});
    form->setSubmit("提交", [this] { submit(); });
}

void ApplyUnitDriveDetailViewController::chooseIssueDate()
{
    chooseDate({.date = issueDate_}, whileOpen([this](const QDate &date) {
                   issueDate_ = date;
                   issued_->setValue(dateToDefaultStr(date));
               }));
}

void ApplyUnitDriveDetailViewController::submit()
{
    endEditing();
    if (type_->code().isEmpty())
        return makeToast("请选择营运类型");
    if (certificate_->text().isEmpty())
        return makeToast("请输入从业资格证编号");
    if (!issueDate_.isValid())
        return makeToast("请选择从业资格发证日期");
    const bidDriveUnitParam application{.xh = driverNumber(),
                                        .yylx = type_->code(),
                                        .jlzt = "1",
                                        .dabh = licence_.dabh,
                                        .qybh = unit_.qybh,
                                        .cyzgzh = certificate_->text(),
                                        .fzrq = dateToDefaultStr(issueDate_),
                                        .qyfzjg = unit_.fzjg};
    UnitManager::shared().bindDriverUnit(application, submitted(done_));
}
