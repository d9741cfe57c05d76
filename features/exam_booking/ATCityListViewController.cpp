#include "features/exam_booking/ATCityListViewController.h"

#include "features/exam_booking/BookingRoad.h"
#include "platform/NavigationController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

ATCityListViewController::ATCityListViewController(ExamModel booking) : applyTestM_(std::move(booking))
{
    setTitle("选择城市");
}

void ATCityListViewController::back()
{
    navigationController()->popToRoot();
}

void ATCityListViewController::viewDidLoad()
{
    const ExamCheckCityListData &cities = applyTestM_.examCityListResultData;
    FormSection outOfTown{.title = "异地预约"};
    for (const ExamCheckCityItemData &city : cities.ydcityList)
        outOfTown.rows.push_back(rowOf(city, true));
    add<Form>(view()->bounds())
        ->setSections({{.rows = {rowOf(cities.bdfzjg, false)}, .title = "本地预约"}, std::move(outOfTown)});
}

std::shared_ptr<TableCell> ATCityListViewController::rowOf(const ExamCheckCityItemData &city, bool isYDYY)
{
    auto row = make<ValueRow>(city.fzjgStr);
    row->onChoose([=, this] {
        ExamModel booking = applyTestM_;
        booking.isYDYY = isYDYY;
        booking.examCheckResultData = {.fzjg = city.fzjg};
        checkBooking(*this, booking);
    });
    return row;
}
