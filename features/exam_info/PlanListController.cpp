#include "features/exam_info/PlanListController.h"

#include "features/exam_info/ExamSlotsView.h"
#include "features/exam_info/PlanFilterController.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/Colors.h"
#include "ui/ColumnsRow.h"

PlanListController::PlanListController(bool isYd)
{
    setTitle(isYd ? "异地考试计划公布" : "考试计划公布");
    filter_.chosen.isYd = isYd;
}

void PlanListController::viewDidLoad()
{
    navigationItem().right = {barButton(Image::named("shaixuan"), [this] { openFilter(); })};
    const QRectF room =
        addHeading(*view(), {{.share = 3}, {.share = 5}, {.share = 3}}, {"考试日期", "考试场地", "申请/计划"});
    table_ = add<TableView>(room);
    table_->setSeparatorInset(0);
    table_->setSource(this);
    plans_.start(*this, table_, "未查询到符合条件的考试计划信息", [this](const auto &page) { ask(page); });
}

/// A city is asked for its subjects first: a plan belongs to one.
void PlanListController::ask(const Plans::Page &page)
{
    const ExamPlanModel model = filter_.ofPage(page.number);
    if (!model.kmKcListResult.isEmpty())
        return askPlans(page, model);
    const auto subjectsArrived = [=, this](const Reply<YygetKmKcListResultData> &reply) {
        if (reply.data.kskms.isEmpty())
            return page.answer([](const ExamPlanPage &plans) { return plans.data; })(
                BaseServer::replyTo<ExamPlanPage>(reply));
        ExamPlanModel complete = model;
        complete.setSubjects(reply.data);
        if (filter_.chosen.place == model.place && filter_.chosen.kmKcListResult.isEmpty())
            filter_.chosen.setSubjects(reply.data);
        askPlans(page, complete);
    };
    ExamPlanManager::shared().getKmAndKcList(model.place, model.isYd, whileOpen(subjectsArrived));
}

void PlanListController::askPlans(const Plans::Page &page, const ExamPlanModel &model)
{
    const auto plansOf = [=, this](const ExamPlanPage &plans) {
        filter_.shown = model;
        return plans.data;
    };
    ExamPlanManager::shared().getKsjhList(
        model.query(), model.place.ym, model.isYd, page.number,
        page.answer(plansOf, [](const ExamPlanPage &plans) { return plans.totalCount; }));
}

std::shared_ptr<TableCell> PlanListController::cellForRow(const IndexPath &path)
{
    const YygetKsgbListResultData &plan = plans_.rows()[path.row];
    const auto cell =
        table_->dequeue<ColumnsRow>("plan", std::vector<Column>{{.share = 3, .color = midBlackColor()},
                                                                {.share = 5, .color = qiroBlueColor(), .fontSize = 13},
                                                                {.share = 3, .color = midBlackColor()}});
    cell->setTexts({plan.ksrq, plan.ksdd, applicantsOf(plan)});
    return cell;
}

void PlanListController::didSelectRow(const IndexPath &path)
{
    showAlert({.title = "考试场地详情", .content = make<ExamSlotsView>(plans_.rows()[path.row])});
}

void PlanListController::openFilter()
{
    const auto confirmed = [this](const ExamPlanModel &model) {
        filter_.chosen = model;
        plans_.refresh();
    };
    CityFilterController::show(make<PlanFilterController>(filter_.chosen, whileOpen(confirmed)));
}
