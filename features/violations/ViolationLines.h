#pragma once

#include "ui/Colors.h"
#include "ui/LinesRow.h"
#include "ui/Text.h"

/// What all lists tell about a violation, whichever record it comes in.
template<class Violation>
std::vector<CaptionedLine> violationLines(const Violation &violation)
{
    const std::vector<TextRun> fineAndPoints{{.text = filterValidStr(violation.fkje) + "元", .color = qiroRedColor()},
                                             {.text = "    记分："},
                                             {.text = filterValidStr(violation.wfjfs) + "分", .color = qiroRedColor()}};
    return {
        {"时间：", violation.wfsj}, {"地点：", violation.wfdz}, {"违法：", violation.wfms}, {"罚款：", fineAndPoints}};
}
