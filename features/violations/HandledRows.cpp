#include "features/violations/HandledRows.h"

#include "features/violations/ViolationLines.h"

std::vector<std::shared_ptr<TableCell>> handledRows(const QList<IllegalRecordConfirmModel> &records)
{
    std::vector<std::shared_ptr<TableCell>> rows;
    for (const IllegalRecordConfirmModel &record : records) {
        auto lines = violationLines(record);
        if (isValid(record.jdsbh))
            lines.insert(lines.begin(), {"决定书编号：", record.jdsbh});
        lines.push_back({"处罚单位：", record.cfdw});
        rows.push_back(linesRow(std::move(lines)));
    }
    return rows;
}
