#include "features/violations/CarDetailController.h"

#include "features/violations/DealWithlegalViewController.h"
#include "features/violations/IllegalCell.h"
#include "features/violations/IllegalDetailViewController.h"
#include "features/violations/IllegalManager.h"
#include "features/violations/PieViewController.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/CustomSegmentView.h"
#include "ui/Markup.h"
#include "ui/Text.h"

namespace {

constexpr qreal wayHeight = 80, filterHeight = 40;
constexpr int allStates = 0; // in the filter and for the server

/// A coloured field with something to do: what it is, how much there is of it, and the way there.
struct Way
{
    QColor color;
    const char *image, *name, *invitation;
};

/// Returns the label for how much there is.
std::shared_ptr<Label> addWay(View &header, const QRectF &frame, const Way &way, std::function<void()> action)
{
    const auto field = header.add<Control>(frame);
    field->setBackgroundColor(way.color);
    field->onTap(std::move(action));
    const auto name = imageLabel({0, 10, frame.width(), 16}, Image::named(way.image), way.name);
    name->setFont(systemFont(13, true));
    name->setTitleColor(Qt::white);
    field->addSubview(name);
    const auto amount = field->add<Label>(QRectF(0, 28, frame.width(), 25));
    const auto invitation = field->add<Label>(QRectF(0, 52, frame.width(), 22), way.invitation);
    for (const auto &label : {amount, invitation}) {
        label->setFont(systemFont(label == amount ? 12 : 13));
        label->setTextColor(Qt::white);
        label->setAlignment(Qt::AlignHCenter);
    }
    return amount;
}

QString known(const QString &count)
{
    return validOr(count, "0");
}

} // namespace

CarDetailController::CarDetailController(const vehsData &car) : carData_(car)
{
    setTitle(car.hphm + "违法记录");
    navigationItem().right = {
        barButton(Image::named("icon_statistics"), [this] { open(make<PieViewController>(carData_)); })};
}

void CarDetailController::viewDidLoad()
{
    addWays();
    const QRectF room = view()->bounds();
    textSelectionList_ = add<CustomSegmentView>(QRectF(0, wayHeight, room.width(), filterHeight),
                                                QStringList{"全部", "未处理", "已处理未缴款", "已缴款"}, allStates,
                                                SegmentLook{.color = midBlackColor(),
                                                            .chosenColor = qiroBlueColor(),
                                                            .fontSize = 14,
                                                            .boldChosen = true,
                                                            .dividers = false,
                                                            .equalWidths = false});
    textSelectionList_->onSelect([this](int) { illegalArray_.refresh(); });
    illegalView_ = add<TableView>(room.adjusted(0, wayHeight + filterHeight, 0, 0), TableStyle::Grouped);
    illegalView_->setSeparatorsHidden(true);
    illegalView_->setSource(this);
    illegalArray_.start(*this, illegalView_, "您好，您选择的条件没有违法记录。",
                        [this](const auto &page) { loadData(page); });
    // Posted whenever something was handled or paid.
    NotificationCenter::shared().observe(weak_from_this(), "kReloadHomeData", [this](auto &) { reload(); });
}

void CarDetailController::reload()
{
    hasCounts_ = false;
    illegalArray_.setOutdated();
}

void CarDetailController::addWays()
{
    const qreal half = view()->width() / 2;
    unhandled_ = addWay(*view(), {0, 0, half, wayHeight}, {qiroRedColor(), "weifa_01", "未处理违法", "去处理"},
                        [this] { open(make<DealWithlegalViewController>(IllegalCarModel::of(carData_))); });
    unpaid_ =
        addWay(*view(), {half, 0, half, wayHeight}, {orangeColor(), "weifa_02", "已处理未缴款", "去缴款"}, [this] {
            makeToast("敬请期待！");
            openFines(*this);
        });
    reloadTopViewUI("--", "--", "--");
}

void CarDetailController::reloadTopViewUI(const QString &unhandled, const QString &points, const QString &unpaid)
{
    unhandled_->setRuns(textRuns("共 <font size=18>%@</font> 条   记 <font size=18>%@</font> 分", {unhandled, points}));
    unpaid_->setRuns(textRuns("共 <font size=18>%@</font> 条", {unpaid}));
}

void CarDetailController::showCounts(const MyVioResultModel &all)
{
    hasCounts_ = true;
    reloadTopViewUI(known(all.surveilCount), known(all.surveilScore), known(all.vioCount));
}

void CarDetailController::loadData(const PagedList<IllegalManagerModel>::Page &page)
{
    const int state = textSelectionList_->chosen();
    if (state != allStates && !hasCounts_)
        query(allStates, [this](const Reply<MyVioResultModel> &all) {
            if (all.ok())
                showCounts(all.data);
        });
    const auto rows = [=, this](const MyVioResultModel &found) {
        wfzt_ = state;
        textSelectionList_->setChosen(state); // the failure of an earlier question may have turned it back
        if (state == allStates)
            showCounts(found);
        return found.resultArray;
    };
    const auto total = [](const MyVioResultModel &found) { return int(found.resultArray.size()); };
    const auto answered = [this, show = page.answer(rows, total)](const Reply<MyVioResultModel> &reply) mutable {
        show(reply);
        if (!reply.ok())
            textSelectionList_->setChosen(wfzt_); // the rows that stay
    };
    query(state, answered);
}

void CarDetailController::query(int state, Answer<MyVioResultModel> result)
{
    IllegalManager::shared().getAllViosOneVehBy(carData_.hphm, carData_.hpzl, QString::number(state),
                                                whileOpen(std::move(result)));
}

std::shared_ptr<TableCell> CarDetailController::cellForRow(const IndexPath &path)
{
    const auto cell = illegalView_->dequeue<IllegalCell>("carIdentifier");
    cell->setIllegal(illegalArray_.rows()[path.section]);
    return cell;
}

void CarDetailController::didSelectRow(const IndexPath &path)
{
    const IllegalManagerModel &illegal = illegalArray_.rows()[path.section];
    if (!illegal.isCamera)
        return;
    const IllegalRecordModel record{.xh = illegal.xh,
                                    .wfsj = illegal.wfsj,
                                    .wfdz = illegal.wfdz,
                                    .wfms = illegal.wfms,
                                    .fkje = illegal.fkje,
                                    .wfjfs = illegal.wfjfs};
    const auto detail = make<IllegalDetailViewController>(record, IllegalCarModel::of(carData_));
    detail->showTreatButton = true;
    open(detail);
}
