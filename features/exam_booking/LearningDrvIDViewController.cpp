#include "features/exam_booking/LearningDrvIDViewController.h"

#include "platform/NavigationController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

static std::shared_ptr<TableCell> row(const QString &title, const QString &value)
{
    auto row = make<ValueRow>(title, filterValidStr(value));
    row->setSelectionStyle(SelectionStyle::None);
    return row;
}

LearningDrvIDViewController::LearningDrvIDViewController(const LearningDrvIDResult &sign) : sign_(sign)
{
    setTitle("学车专用标识");
}

void LearningDrvIDViewController::viewDidLoad()
{
    add<Form>(view()->bounds())
        ->setSections({
            {.rows = {row("标识编号", sign_.xh)}},
            {.rows = {row("姓名", sign_.zxryxm), row("身份证号", sign_.zxrysfzmhm)}, .title = "自学人员"},
            {.rows = {row("姓名", sign_.zdryxm), row("驾驶证号", sign_.zdryjszh)}, .title = "指导人员"},
            {.rows = {row("车牌号码", sign_.zxychphm), row("车辆识别代号", sign_.clsbdh)}, .title = "自学用车"},
            {.rows = {row("单位名称", sign_.qfjgmc), row("有效期截止日期", sign_.yxqz), row("签发日期", sign_.ccqfrq)},
             .title = "签发机关"},
        });
}

void LearningDrvIDViewController::back()
{
    navigationController()->popToRoot();
}
