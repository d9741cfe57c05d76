#include "features/violations/CarsViewController.h"

#include "core/SecurityAuth.h"
#include "features/violations/CarDetailController.h"
#include "platform/NotificationCenter.h"
#include "ui/CarTableViewCell.h"
#include "ui/Colors.h"

void CarsViewController::viewDidLoad()
{
    constexpr qreal noteHeight = 50;
    const QRectF room = view()->bounds();
    carTableView_ = add<TableView>(room.adjusted(0, 0, 0, -noteHeight), TableStyle::Grouped);
    carTableView_->setRowHeight(CarTableViewCell::rowHeight);
    carTableView_->setSource(this);
    addNote({0, room.height() - noteHeight, room.width(), noteHeight});
    NotificationCenter::shared().observe(weak_from_this(), "CarOrDriverChanged", [this](auto &) { reloadMyCar(); });
    reloadMyCar();
}

void CarsViewController::addNote(const QRectF &frame)
{
    const auto note = add<Label>(frame, "注：我的违法中显示的为用户注册平台违法数据，仅供参考");
    note->setBackgroundColor(TableView::groupedBackground());
    note->setInsets({10, 0, 10, 0});
    note->setFont(systemFont(12));
    note->setTextColor(midBlackColor());
    note->setMaxLines(2);
}

void CarsViewController::reloadMyCar()
{
    carDataArray_ = SecurityAuth::shared().currentCarArray;
    carTableView_->reloadData();
}

std::shared_ptr<TableCell> CarsViewController::cellForRow(const IndexPath &path)
{
    const auto cell = carTableView_->dequeue<CarTableViewCell>("carIdentifier");
    const vehsData &car = *carDataArray_[path.row];
    cell->setCar(car.hphm, car.hpzl, car.ztStr);
    return cell;
}

void CarsViewController::didSelectRow(const IndexPath &path)
{
    open(make<CarDetailController>(*carDataArray_[path.row]));
}
