#pragma once

#include "core/BaseManager.h"
#include "features/regions/PlaceChooser.h"
#include "features/vehicle_business/BookingRecords.h"
#include "ui/BusinessStyle.h"

/// What a booking shows in: the list that its vehicle leads to.
inline constexpr ShownAt inspectionBookings{"“检验预约”的“预约结果”", notify<"CljyChangeNotification">};

/// Whether a business is open to a vehicle, and all about its inspection.
class BhCarManager : public BaseManager<BhCarManager>
{
public:
    /// Plates, permit or sticker. The answer says how the server allows it.
    void checkReplacement(BusinessStyle style, const vehsData &car, Answer<QJsonObject> result);
    /// The certificate of the vehicle's insurance that the administration keeps.
    void getInsuranceImg(const QString &xh, Answer<Picture> result);

    void carCheckBusinessStatus(const vehsData &car, Answer<VehNsyyCheckBusinessData> result);
    /// Fails where the server doesn't say whether it may be booked.
    void checkInspection(const vehsData &car, const QString &fzjg, Answer<VehNsyyCheckStatusResultData> result);

    void carCheckoutType(const QString &fzjg, Answer<VehNsyyMainBusResultData> result);
    void carCheckoutStation(const CarCheckoutSubmitModel &booking, const Answer<QList<PlaceChoice>> &result);
    void carCheckoutDate(const CarCheckoutSubmitModel &booking, Answer<QList<CarCheckoutAppointmenDatetModel>> result);
    void carCheckoutTimeInterval(const CarCheckoutSubmitModel &booking, Answer<QList<CarCheckoutTimeInterval>> result);
    void carCheckoutSubmit(const CarCheckoutSubmitModel &booking, const QString &captcha, Answer<Nothing> result);

    void carCheckoutResult(const vehsData &car, const QString &fzjg, Answer<QList<CarCheckoutAppointmentModel>> result);
    void getQRCarNum(const CarCheckoutAppointmentModel &booking, Answer<Picture> result);
    void carCheckoutCancel(const QString &xh, const QString &captcha, const QString &fzjg, Answer<Nothing> result);
};
