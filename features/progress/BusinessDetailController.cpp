#include "features/progress/BusinessDetailController.h"

#include "core/RememberMe.h"
#include "features/progress/BusinessProgressManger.h"
#include "features/progress/StepAction.h"
#include "features/progress/Timeline.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

namespace {

/// Some offices break their lines as for a printer, and end the last one too.
QString reasonOf(const GetProcessResultDataPro &pro)
{
    return pro.fkxx.endsWith('\n') ? QString(pro.fkxx).remove('\n') : pro.fkxx;
}

std::vector<std::shared_ptr<TableCell>> summaryOf(const GetProcessResultDataPro &pro)
{
    const QString applicant = RememberMe::getObjectFromRememberMeByKey("qiroUserName").toString();
    const bool isVehicles = pro.ywlb == u"1";
    std::vector<std::shared_ptr<TableCell>> rows = {
        make<ValueRow>("申请人", applicant), make<ValueRow>("申请时间", pro.sqsj), make<ValueRow>("业务名称", pro.ywmc),
        make<ValueRow>("业务流水号", pro.wwlsh)};
    if (isVehicles) {
        rows.push_back(make<ValueRow>("号牌号码", pro.hphm));
        rows.push_back(make<ValueRow>("领取方式", pro.sfyjStr));
    }
    if (pro.isReturned() && (isVehicles || pro.ywlb == u"2"))
        rows.push_back(make<ValueRow>("退办原因", reasonOf(pro)));
    return rows;
}

const TimelineLook &lookOf(const GetProcessResultDataList &step)
{
    const bool isUnderWay = step.zt == GetProcessResultDataList::UnderWay;
    return isUnderWay ? step::current : step.zt == GetProcessResultDataList::Pending ? step::pending : step::done;
}

} // namespace

BusinessDetailController::BusinessDetailController(const FiledApplication &application) : application_(application)
{
    setTitle("业务办理进度");
}

void BusinessDetailController::viewDidLoad()
{
    view()->setBackgroundColor(TableView::groupedBackground());
    BusinessProgressManger::shared().fetchProgressDetail(
        application_, awaited([this](const BusinessProgressDetailModel &model) { show(model); }));
}

void BusinessDetailController::show(const BusinessProgressDetailModel &model)
{
    std::vector<TimelineStep> steps;
    for (int index = 0; const GetProcessResultDataList &listed : model.list) {
        TimelineStep step{lookOf(listed), step::name(index, listed.ywbz)};
        if (const StepAction *action = actionOf(model, index)) {
            step.action = action->text;
            step.act = [=, this] { action->open(*this, model); };
        }
        steps.push_back(step);
        ++index;
    }
    add<Form>(view()->bounds())
        ->setSections({{.rows = summaryOf(model.pro)}, {.rows = timelineRows(steps), .title = "进度详情"}});
}
