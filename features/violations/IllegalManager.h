#pragma once

#include "core/BaseManager.h"
#include "features/violations/IllegalRecords.h"
#include "features/violations/VehicleViolations.h"

/// The requests about violations. Handling some takes several, in this order: the check of the batch, its confirmation
/// and its completion. The server remembers the batch between them.
class IllegalManager : public BaseManager<IllegalManager>
{
public:
    void getIllegalCarListByCarNumber(const QString &hphm, Answer<QList<IllegalCarModel>> result);
    void verifyIllegalCar(const IllegalCarModel &car, Answer<Nothing> result);

    /// A page of what can be handled online, of the car's own region or of all others.
    void getIllegalRecordsByCar(const IllegalCarModel &car, int page, int size, bool isLocal,
                                Answer<IllegalRecordListModel> result);
    void getIllegalRecordDetail(const IllegalRecordModel &record, Answer<IllegalRecordDetailModel> result);

    void verifyIllegalRecords(const QList<IllegalRecordModel> &records, const IllegalCarModel &car,
                              Answer<Nothing> result);
    void confirmIllegalRecordSubmitFzjg(const QString &bdfzjg, Answer<IllegalRecordConfirmDataModel> result);
    void getPhoneCode(const QString &bdfzjg, Answer<Nothing> result);
    /// Without a cashier it is paid at a bank.
    void generateIllegalsOrderVerifyCode(const QString &code, const QString &bdfzjg, const QString &cashierxh,
                                         Answer<IllegalOrderData> result);

    void getIllegalOrderHistoryBy(const IllegalCarModel &car, Answer<QList<IllegalOrderHistoryData>> result);
    void getJDSByOrderID(const QString &ddh, const QString &jdsbh, Answer<IllegalJDSData> result);
    void getJDSMaByOrderID(const QString &ddh, const QString &jdsbh, Answer<Picture> result);

    void getBankOutletsByTypeID(const QString &wdlxdm, const QString &fzjg, Answer<QList<BankOutletsData>> result);

    /// All violations of a vehicle, or those in one state: "1" not handled, "2" not paid, "3" paid.
    void getAllViosOneVehBy(const QString &hphm, const QString &hpzl, const QString &wfzt,
                            Answer<MyVioResultModel> result);
    void illegalStatistics(const QString &hphm, const QString &hpzl, int year, Answer<VehVioStateData> result);
    void illeStatisticsDetail(const ViostaDetailParam &param, Answer<QList<ViostaDetailResultData>> result);
};
