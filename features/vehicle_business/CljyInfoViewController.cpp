#include "features/vehicle_business/CljyInfoViewController.h"

#include "features/vehicle_business/BhCarManager.h"
#include "features/vehicle_business/CljyDateViewController.h"
#include "platform/NavigationController.h"
#include "ui/Business.h"
#include "ui/CljyXzViewController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/UIPopoverListView.h"

namespace {

/// The stations that inspect such a vehicle. The chosen one leads to its days.
void chooseStation(BaseViewController &page, const CarCheckoutSubmitModel &booking)
{
    const auto chosen = [&page, booking](const PlaceChoice &station) {
        CarCheckoutSubmitModel next = booking;
        next.station = station.places.first();
        page.navigationController()->top().open(make<CljyDateViewController>(next));
    };
    choosePlace(
        page,
        {.title = "预约检测站",
         .kind = SiteKind::Inspection,
         .nothing = "没有预约监测站",
         .missing = "请选择预约检测站",
         .mapTitle = "预约检测站",
         .find = [booking](auto &, const auto &answer) { BhCarManager::shared().carCheckoutStation(booking, answer); },
         .chosen = page.whileOpen(chosen),
         .next = "下一步"});
}

} // namespace

CljyInfoViewController::CljyInfoViewController(const vehsData &car, const QString &fzjg)
    : submitModel_{.car = car, .fzjg = fzjg}
{
    setTitle("资料填写");
}

void CljyInfoViewController::back()
{
    returnToBusinesses(*navigationController());
}

void CljyInfoViewController::viewDidLoad()
{
    setBackToHome(true);
    std::vector<std::shared_ptr<TableCell>> rows{make<ValueRow>("号牌号码", submitModel_.car.hphm),
                                                 make<ValueRow>("所有人", submitModel_.car.syr)};
    for (Choice *choice : {&type_, &drive_, &attribute_, &fuel_}) {
        choice->row = make<ValueRow>(choice->title, "请选择");
        choice->row->onChoose([=, this] { offer(*choice); });
        rows.push_back(choice->row);
    }
    form_ = add<Form>(view()->bounds());
    form_->setSections({{.rows = std::move(rows)}});
    form_->setSubmit("下一步", [this] { nextStep(); });
    loadData();
}

void CljyInfoViewController::loadData()
{
    const auto loaded = [this](const VehNsyyMainBusResultData &lists) {
        isLoaded_ = true;
        vehicleTypes_ = lists.cllx;
        type_.offers = {lists.cllx.begin(), lists.cllx.end()};
        fuel_.offers = lists.rylx;
    };
    BhCarManager::shared().carCheckoutType(submitModel_.fzjg, awaited(loaded));
}

void CljyInfoViewController::offer(Choice &choice)
{
    if (!isLoaded_)
        return loadData();
    if (choice.offers.isEmpty())
        return makeToast(choice.nothing);
    QStringList names;
    for (const CheckoutTypeModel &offer : choice.offers)
        names << offer.dmz;
    chooseFrom(choice.title, names, choice.row->value(), whileOpen([this, &choice](int index) {
                   choice.select(index);
                   if (&choice == &type_)
                       chooseVehicleType(index);
                   form_->update();
               }));
}

void CljyInfoViewController::Choice::select(int index)
{
    const bool isOffered = index < offers.size();
    code = isOffered ? offers[index].xh : QString();
    row->setValue(isOffered ? offers[index].dmz : "请选择");
}

/// The type decides what else there is to choose, and the first of that goes with it.
void CljyInfoViewController::chooseVehicleType(int index)
{
    const CheckoutVehicleType &type = vehicleTypes_[index];
    drive_.offers = type.qdlx;
    attribute_.offers = type.clsx;
    for (Choice *choice : {&drive_, &attribute_}) {
        choice->nothing = type_.nothing;
        choice->select(0);
    }
}

void CljyInfoViewController::nextStep()
{
    for (const Choice *choice : {&type_, &drive_, &attribute_, &fuel_})
        if (!isValid(choice->code))
            return makeToast("请选择" + choice->title);
    CarCheckoutSubmitModel booking = submitModel_;
    booking.qdlx = drive_.code;
    booking.clsx = attribute_.code;
    booking.rllx = fuel_.code;
    open(make<CljyXzViewController>(
        BusinessNotice{.businessStyle = BusinessStyle::InspectionBooking,
                       .fzjg = booking.fzjg,
                       .agreed = [booking](BaseViewController &page) { chooseStation(page, booking); }}));
}
