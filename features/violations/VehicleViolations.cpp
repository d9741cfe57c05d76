#include "features/violations/VehicleViolations.h"

MyVioResultModel MyVioResultModel::of(const AllVioOneVehData &data)
{
    QList<IllegalManagerModel> rows, unpaid, paid;
    for (IllegalManagerModel row : data.force) {
        row.clbj = "2";
        row.jkbj = row.cjbj;
        rows.append(row);
    }
    for (IllegalManagerModel row : data.suv)
        if (row.clbj == u"0") {
            row.isCamera = !row.xh.isEmpty();
            rows.append(row);
        }
    for (IllegalManagerModel row : data.vio) {
        row.clbj = "1";
        (row.jkbj == u"0" ? unpaid : paid).append(row);
    }
    return {.resultArray = rows + unpaid + paid,
            .surveilCount = data.surveilCount,
            .surveilScore = data.surveilScore,
            .vioCount = data.vioCount};
}
