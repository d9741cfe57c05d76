#include "features/violations/DriverIllegalsManager.h"

namespace {

struct DriveLicenseVioParam
{
    QString sfzmhm, type, jyw;
};
BOOST_DESCRIBE_STRUCT(DriveLicenseVioParam, (), (sfzmhm, type, jyw))

struct DriveLicenseVioService : Service<"/uservio/drvvioquery", QList<DriveLicenseVioResult>>
{
};

} // namespace

void DriverIllegalsManager::driverIllegal(int page, int size, Answer<QList<DriveLicenseVioResult>> result)
{
    const auto &licence = SecurityAuth::shared().driverData;
    request<DriveLicenseVioService>(DriveLicenseVioParam{.type = "1", .jyw = ""},
                                    Ticket{.page = QString::number(page),
                                           .size = QString::number(size),
                                           .businessTypeFzjg = licence ? licence->fzjg : QString()},
                                    [result = std::move(result)](Reply<QList<DriveLicenseVioResult>> reply) {
                                        if (reply.codeIndex == ResultCodeList::NoRecords)
                                            reply.message = "暂无数据";
                                        result(reply);
                                    });
}
