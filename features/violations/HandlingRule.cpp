#include "features/violations/HandlingRule.h"

namespace {
constexpr int mostPoints = 11;
}

QString HandlingRule::refusal(const QList<IllegalRecordModel> &selected, const IllegalRecordModel &record) const
{
    const int together = oneAtATime ? 0 : pointsOf(selected);
    if (score + together + integerValue(record.wfjfs) > mostPoints)
        return "处理该电子监控记录后，您的驾驶证累计记分将超过12分（含12分），请到违法发生地或车辆注册地交通违法处理窗"
               "口处理";
    if (!oneAtATime && !selected.isEmpty() && selected.first().zfqd != record.zfqd)
        return "该条违法与您选择的违法不能一起处理";
    return {};
}

int HandlingRule::pointsLeft(const QList<IllegalRecordModel> &selected) const
{
    return qMax(0, mostPoints - score - pointsOf(selected));
}
