#pragma once

#include "features/vehicle_business/BookingRecords.h"
#include "ui/BaseViewController.h"

class Form;
class ValueRow;

/// What a station has to know about the vehicle: its type, drive, attribute and fuel.
class CljyInfoViewController : public BaseViewController
{
public:
    /// The office is that of the area where the inspection is booked.
    CljyInfoViewController(const vehsData &car, const QString &fzjg);
    void back() override;

protected:
    void viewDidLoad() override;

private:
    /// One of the server's lists, and what is chosen of it.
    struct Choice
    {
        QString title, nothing;
        std::shared_ptr<ValueRow> row = {};
        QList<CheckoutTypeModel> offers = {};
        QString code = {};

        void select(int index);
    };

    void loadData();
    void offer(Choice &choice);
    void chooseVehicleType(int index);
    void nextStep();

    std::shared_ptr<Form> form_;
    CarCheckoutSubmitModel submitModel_;
    bool isLoaded_ = false; // else nobody knows what there is to choose
    QList<CheckoutVehicleType> vehicleTypes_;
    Choice type_{"车辆类型", "所选区域车辆类型列表为空"};
    Choice drive_{"驱动类型", "请先选择车辆类型"}, attribute_{"车辆属性", "请先选择车辆类型"};
    Choice fuel_{"燃油类型", "所选区域燃油类型列表为空"};
};
