#include "features/binding/HomeCarViewController.h"

#include "core/Reminders.h"
#include "core/SecurityAuth.h"
#include "features/binding/AddCarController.h"
#include "features/binding/HomeCarCell.h"
#include "features/binding/HomeIllegalsView.h"
#include "features/vehicle_business/vehicle_business.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/StatusRow.h"
#include "ui/Text.h"

namespace {

/// Whoever else's vehicle it is has to see to it himself.
bool isOwn(const vehsData &car)
{
    return car.owner == u"1";
}

} // namespace

void HomeCarViewController::viewDidLoad()
{
    setTitle("我的机动车");
    navigationItem().right = {barButton(Image::named("icon_add_user"), [this] { open(make<AddCarController>()); })};
    const QRectF all = view()->bounds();
    carView_ = add<TableView>(all.adjusted(0, HomeIllegalsView::usualHeight, 0, 0), TableStyle::Grouped);
    carView_->setSeparatorInset(0);
    carView_->setSource(this);
    summary_ = add<HomeIllegalsView>(QRectF(0, 0, all.width(), HomeIllegalsView::usualHeight));
    NotificationCenter::shared().observe(weak_from_this(), "CarOrDriverChanged", [this](auto &) { reloadHomeCar(); });
    reloadHomeCar();
}

void HomeCarViewController::reloadHomeCar()
{
    carDataArray_ = SecurityAuth::shared().currentCarArray;
    int waiting = 0, overdue = 0;
    for (const auto &car : carDataArray_) {
        car->jyStatus = reminderState(car->serviceMessage, u"1002");
        car->bfStatus = reminderState(car->serviceMessage, u"1007");
        waiting += integerValue(car->dbsl);
        overdue += integerValue(car->yqsl);
    }
    summary_->setCounts(carDataArray_.size(), waiting, overdue);
    carView_->reloadData();
}

std::vector<HomeCarViewController::Row> HomeCarViewController::rowsOf(const vehsData &car)
{
    // A small car has no date by which it must be scrapped.
    const bool isSmallCar = car.hpzl == u"02";
    if (isSmallCar && car.bfStatus == 0)
        return {Row::Plate, Row::Inspection, Row::States, Row::ValidUntil};
    return {Row::Plate, Row::Inspection, Row::Scrapping, Row::States, Row::ValidUntil};
}

qreal HomeCarViewController::heightForRow(const IndexPath &path)
{
    const Row row = rowsOf(*carDataArray_[path.section])[path.row];
    return row == Row::Plate ? 80 : row == Row::States ? automatic : 44;
}

std::shared_ptr<TableCell> HomeCarViewController::cellForRow(const IndexPath &path)
{
    const vehsData &car = *carDataArray_[path.section];
    const Row row = rowsOf(car)[path.row];
    if (row == Row::Plate) {
        const auto cell = carView_->dequeue<HomeCarCell>("plate");
        cell->setCarData(car);
        return cell;
    }
    if (row == Row::ValidUntil) {
        const auto cell = carView_->dequeue<TableCell>("value", CellStyle::Value);
        cell->setSelectionStyle(SelectionStyle::None);
        cell->textLabel()->setText("检验有效期止");
        cell->detailLabel()->setText(car.yxqz);
        cell->detailLabel()->setTextColor(Qt::black);
        for (const auto &label : {cell->textLabel(), cell->detailLabel()})
            label->setFont(systemFont(15));
        return cell;
    }
    const auto cell = carView_->dequeue<StatusRow>("status");
    const auto showStatus = [&](const QString &name, int status) {
        cell->setStatus(name, status, status > 0 && isOwn(car));
    };
    if (row == Row::Inspection)
        showStatus("车辆检验", car.jyStatus);
    else if (row == Row::Scrapping)
        showStatus("车辆报废", car.bfStatus);
    else
        cell->setStates("机动车状态", filterValidStr(car.ztStr).split(','));
    return cell;
}

void HomeCarViewController::didSelectRow(const IndexPath &path)
{
    const vehsData &car = *carDataArray_[path.section];
    if (isOwn(car))
        advise(car, rowsOf(car)[path.row]);
}

void HomeCarViewController::advise(const vehsData &car, Row row)
{
    const auto advice = [&](int status, const char *due, const char *overdue) {
        return QString("机动车%1").arg(car.hphm) + (status == 1 ? due : overdue);
    };
    if (row == Row::Inspection && car.jyStatus > 0)
        showAlert({.text = advice(car.jyStatus, "临近检验，马上办理业务。", "逾期未检验，马上办理业务。"),
                   .buttons = {"取消", "检验预约"},
                   .answer = whileOpen([this](int index) {
                       if (index == 1)
                           openVehicleBusiness(*this, BusinessStyle::InspectionBooking, "检验预约");
                   })});
    else if (row == Row::Scrapping && car.bfStatus > 0)
        showAlert(
            {.text = advice(car.bfStatus, "临近报废年限1年以内，请及时线下处理。", "逾期未报废，请及时线下处理。")});
}
