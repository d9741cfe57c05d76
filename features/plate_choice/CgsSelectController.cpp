#include "features/plate_choice/CgsSelectController.h"

#include "features/plate_choice/AddUserInfoController.h"
#include "features/plate_choice/ChoiceSteps.h"
#include "platform/NavigationController.h"
#include "ui/ChoiceListController.h"
#include "ui/CljyXzViewController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

namespace {

/// The office itself, for all of its divisions.
XzqhListData wholeOf(const XHVehDept &office)
{
    const vehxhDeptData &dept = office.vehxhDept;
    return {.xzqh = "000000", .fzjg = dept.fzjg, .glbm = dept.glbm, .bmmc = dept.bmmc};
}

/// What the screen begins with: the first office or its first division, or nothing yet.
XzqhListData firstPlaceIn(const QList<XHVehDept> &offices)
{
    if (offices.isEmpty())
        return {};
    const XHVehDept &first = offices.front();
    XzqhListData place = wholeOf(first);
    if (first.hdms == u"1")
        return place;
    if (first.xzqhList.isEmpty())
        return {};
    place.xzqh = first.xzqhList.front().xzqh;
    place.qhmc = first.xzqhList.front().qhmc;
    return place;
}

template<class Records, class Name>
QStringList namesOf(const Records &records, Name name)
{
    QStringList names;
    for (const auto &record : records)
        names += name(record);
    return names;
}

} // namespace

CgsSelectController::CgsSelectController(const IssuingOffice &office, const QList<XHVehDept> &offices)
    : office_(office), offices_(offices)
{
    setTitle("预选号牌");
    offerSegments(*this);
}

void CgsSelectController::viewDidLoad()
{
    row_ = make<ValueRow>();
    row_->onChoose([this] { chooseOffice(); });
    form_ = add<Form>(view()->bounds());
    form_->setSections({{.rows = {row_},
                         .title = "● 请您按身份证明记载的住所地址选择相应地市车管所/行政区划。\n"
                                  "● 属外地暂住人员的按居住暂住证明记载的地址选择对应的地市车管所/行政区划。"}});
    form_->setSubmit("下一步", [this] { nextStep(); });
    choose(firstPlaceIn(offices_));
}

void CgsSelectController::choose(const XzqhListData &place)
{
    place_ = place;
    const QString name = validOr(place.bmmc, "选择车管所");
    row_->setTitle(isValid(place.qhmc) ? name + "/" + place.qhmc : name);
    form_->update();
}

void CgsSelectController::chooseOffice()
{
    if (offices_.isEmpty())
        return makeToast("该地暂无可选的车管所");
    open(make<ChoiceListController>(
        ChoiceList{.title = "车管所",
                   .texts = namesOf(offices_, [](const XHVehDept &office) { return office.vehxhDept.bmmc; }),
                   .current = place_.bmmc,
                   .chosen = whileOpen([this](int index) {
                       choose(wholeOf(offices_[index]));
                       if (!offices_[index].xzqhList.isEmpty())
                           chooseDivision(offices_[index]);
                   })}));
}

void CgsSelectController::chooseDivision(const XHVehDept &office)
{
    const auto divisions = office.xzqhList;
    navigationController()->push(make<ChoiceListController>(
        ChoiceList{.title = "行政区划",
                   .texts = namesOf(divisions, [](const XzqhListData &division) { return division.qhmc; }),
                   .chosen = whileOpen([this, divisions](int index) {
                       choose(divisions[index]);
                       navigationController()->popTo(*this);
                   })}));
}

void CgsSelectController::nextStep()
{
    if (!isValid(place_.glbm))
        return makeToast("请选择车管所/行政区划");
    const IssuingOffice office{office_.host, place_.fzjg};
    ChooseCarNumManager::shared().checkHdListGlbm(
        office, place_.glbm, place_.xzqh,
        awaited([this, office](const AppvehxhCheckhdResultData &limits) { readNotice(office, limits); }));
}

void CgsSelectController::readNotice(const IssuingOffice &office, const ChoiceLimits &limits)
{
    const auto choice = std::make_shared<ChooseCarNumModel>(office, limits);
    const auto agreed = [choice](BaseViewController &page) {
        ChooseCarNumManager::shared().checkUserStatusDefaultFzjg(
            choice->office, page.awaited([&page, choice](const AppvehxhCheckUserDefaultResultData &contact) {
                choice->contact = contact;
                page.open(make<AddUserInfoController>(choice));
            }));
    };
    open(make<CljyXzViewController>(
        BusinessNotice{.businessStyle = BusinessStyle::PlateChoice, .fzjg = office.fzjg, .agreed = agreed}));
}
