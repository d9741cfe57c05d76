#include "features/progress/MailProgressController.h"

#include "features/progress/BusinessProgressManger.h"
#include "features/progress/Timeline.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

MailProgressController::MailProgressController(const BusinessProgressDetailModel &model) : model_(model)
{
    setTitle("物流详情");
}

void MailProgressController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    const FormSection waybill{.rows = {make<ValueRow>("邮政物流单号", model_.pro.kddh)}};
    form->setSections({waybill});
    const auto show = [=](const QList<GetProcessTracesResultTraces> &traces) {
        const TimelineLook latest{"green", dhColor()}, earlier{"grey", qiroGrayColor()};
        std::vector<TimelineStep> steps;
        for (const GetProcessTracesResultTraces &trace : traces)
            steps.push_back({steps.empty() ? latest : earlier, trace.remark, trace.acceptTime});
        auto rows = timelineRows(steps);
        if (rows.empty())
            rows = {make<ValueRow>("暂无物流信息")};
        form->setSections({waybill, {.rows = rows}});
    };
    BusinessProgressManger::shared().fetchMailProgress(model_, awaited(show));
}
