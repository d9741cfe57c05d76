#include "features/violations/DWIllegalCarViewController.h"

#include "features/binding/binding.h"
#include "features/violations/DealWithlegalViewController.h"
#include "platform/NotificationCenter.h"
#include "ui/CarTableViewCell.h"

namespace {

/// States of a driving licence in which its holder can't take a violation upon himself.
const QMap<QString, QString> barringStates = {
    {"E", "撤销"}, {"C", "转出"},       {"F", "吊销"}, {"G", "注销"}, {"J", "停止使用"},   {"M", "逾期未换证"},
    {"K", "扣押"}, {"S", "逾期未审验"}, {"L", "锁定"}, {"U", "扣留"}, {"R", "注销可恢复"}, {"D", "暂扣"},
};

/// Why the user can't handle any violation, or an empty text.
QString refusal()
{
    const SecurityAuth &session = SecurityAuth::shared();
    if (!session.driverFlag)
        return "办理违法处理业务前，请先绑定您的驾驶证！";
    const QString state = barringStates.value(session.userinfo.userinfo.zt);
    return state.isEmpty() ? QString() : QString("您的驾驶证为%1状态不允许办理违法处理业务").arg(state);
}

} // namespace

void DWIllegalCarViewController::viewDidLoad()
{
    illegalcarTableView_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    illegalcarTableView_->setRowHeight(CarTableViewCell::rowHeight);
    illegalcarTableView_->setSource(this);
    loadIllegalData();
    NotificationCenter::shared().observe(weak_from_this(), "CarOrDriverChanged", [this](auto &) { loadIllegalData(); });
}

void DWIllegalCarViewController::loadIllegalData()
{
    Section own{"请选择我的机动车", {}}, others{"请选择他人机动车", {}};
    for (const auto &vehicle : SecurityAuth::shared().currentCarArray)
        (vehicle->owner == u"1" ? own : others).cars.append(IllegalCarModel::of(*vehicle));
    sections_.clear();
    for (const Section &section : {own, others})
        if (!section.cars.isEmpty())
            sections_.append(section);
    illegalcarTableView_->reloadData();
}

std::shared_ptr<TableCell> DWIllegalCarViewController::cellForRow(const IndexPath &path)
{
    const auto cell = illegalcarTableView_->dequeue<CarTableViewCell>("IllegalcarIdentifier");
    const IllegalCarModel &car = sections_[path.section].cars[path.row];
    cell->setCar(car.hphm, car.hpzl, car.zt);
    return cell;
}

void DWIllegalCarViewController::didSelectRow(const IndexPath &path)
{
    withBindings(*this, [this, car = sections_[path.section].cars[path.row]] {
        if (const QString reason = refusal(); !reason.isEmpty())
            return makeToast(reason);
        open(make<DealWithlegalViewController>(car));
    });
}
