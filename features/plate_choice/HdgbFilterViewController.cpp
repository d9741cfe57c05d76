#include "features/plate_choice/HdgbFilterViewController.h"

#include "platform/Switch.h"
#include "ui/ChoiceListController.h"
#include "ui/DateRangeController.h"
#include "ui/Dates.h"

HdgbFilterViewController::HdgbFilterViewController(SegmentQuery query,
                                                   std::function<void(const SegmentQuery &)> filterConfirm)
    : CityFilterController("选择省市"), query_(std::move(query)), filterConfirm_(std::move(filterConfirm))
{
}

void HdgbFilterViewController::viewDidLoad()
{
    CityFilterController::viewDidLoad();
    office_ = make<ValueRow>("牌证发放机关");
    office_->onChoose([this] { chooseOffice(); });
    dates_ = make<ValueRow>("投放日期");
    dates_->onChoose([this] { chooseDates(); });
    const auto released = make<TitledRow>("已投放");
    const auto isReleased = make<Switch>(QPointF(), query_.param.tfqk == u"2");
    isReleased->onChange([this](bool on) { query_.param.tfqk = on ? "2" : "1"; });
    released->setAccessoryView(isReleased);

    form_->setSections({{.rows = {city_, office_, dates_}}, {.rows = {released}}});
    showQuery();
}

void HdgbFilterViewController::showQuery()
{
    city_->setValue(query_.cityName);
    office_->setValue(query_.bmmc);
    dates_->setValue(query_.param.kssj + "至" + query_.param.jssj);
    form_->update();
}

void HdgbFilterViewController::cityChosen(const ProcityResultDataProvCity &region)
{
    query_.setCity(region);
    showQuery();
    loadOffices();
}

void HdgbFilterViewController::loadOffices()
{
    const auto answered = [this](const Reply<QList<AppvehxhgetXhDeptListResultData>> &reply) {
        if (!reply.ok())
            return makeToast(reply.message);
        query_.setOffices(reply.data);
        showQuery();
    };
    ChooseCarNumManager::shared().getCgsList(query_.office, awaited(whileNewest(offices_, answered)));
}

void HdgbFilterViewController::chooseOffice()
{
    if (!query_.offices)
        return loadOffices();
    if (query_.offices->isEmpty())
        return makeToast("该地暂无可选的车管所");
    QStringList names;
    for (const auto &office : *query_.offices)
        names += office.bmmc;
    open(make<ChoiceListController>(ChoiceList{
        .title = "牌证发放机关", .texts = names, .current = query_.bmmc, .chosen = whileOpen([this](int index) {
                                                                             query_.choose((*query_.offices)[index]);
                                                                             showQuery();
                                                                         })}));
}

void HdgbFilterViewController::chooseDates()
{
    const DateRange range{dateSimpleFromString(query_.param.kssj), dateSimpleFromString(query_.param.jssj)};
    open(make<DateRangeController>("投放日期", range, whileOpen([this](const DateRange &chosen) {
                                       query_.param.kssj = dateToDefaultStr(chosen.first);
                                       query_.param.jssj = dateToDefaultStr(chosen.last);
                                       showQuery();
                                   })));
}
