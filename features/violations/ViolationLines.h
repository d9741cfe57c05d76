#pragma once

#include "ui/Colors.h"
#include "ui/LinesRow.h"
#include "ui/Text.h"

/// What all lists tell about a violation, whichever record it comes in. `deed` stands before what was done.
template<class Violation>
std::vector<CaptionedLine> violationLines(const Violation &violation, const QString &deed = "违法：")
{
    const std::vector<TextRun> fineAndPoints{{.text = filterValidStr(violation.fkje) + "元", .color = qiroRedColor()},
                                             {.text = "    记分："},
                                             {.text = filterValidStr(violation.wfjfs) + "分", .color = qiroRedColor()}};
    return {{"时间：", violation.wfsj}, {"地点：", violation.wfdz}, {deed, violation.wfms}, {"罚款：", fineAndPoints}};
}
