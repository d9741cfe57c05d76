#include "features/violations/PieViewController.h"

#include "features/violations/IllegalManager.h"
#include "features/violations/PieDetailController.h"
#include "platform/Button.h"
#include "ui/Colors.h"
#include "ui/CustomSegmentView.h"
#include "ui/Dates.h"
#include "ui/Money.h"
#include "ui/PieChartView.h"
#include "ui/Text.h"

namespace {

constexpr int yearsOnOffer = 3;
constexpr qreal barHeight = 44, chartSide = 210;

QColor colorOf(const wfflArrayVios &violations)
{
    static const QList<QColor> colors = {0x194f8d, 0x045ca3, 0x0e6cb8, 0x1e7ecc, 0x2788d7,
                                         0x359cef, 0x4aa7f2, 0x74b9f3, 0x9ad0fe, 0xff9999};
    return colors.value(integerValue(violations.wffz), qiroGrayColor());
}

/// By their fines; where a year brought none, by their numbers.
std::vector<PieSlice> slicesOf(const QList<wfflArrayVios> &classes)
{
    const bool hasFines =
        std::ranges::any_of(classes, [](const auto &each) { return Money::fromYuan(each.fkje).fen() > 0; });
    std::vector<PieSlice> slices;
    for (const wfflArrayVios &each : classes)
        slices.push_back(
            {double(hasFines ? Money::fromYuan(each.fkje).fen() : integerValue(each.wfsl)), colorOf(each)});
    return slices;
}

} // namespace

PieViewController::PieViewController(const vehsData &car)
    : car_(car), firstYear_(getYear(QDate::currentDate()) - yearsOnOffer + 1)
{
    setTitle(car.hphm + "的违法分析");
}

void PieViewController::viewDidLoad()
{
    view()->setBackgroundColor(0xf3f3f3);
    addYears();
    addChart();
    addLegend();
    loadData(firstYear_ + yearsOnOffer - 1);
}

void PieViewController::addYears()
{
    QStringList titles;
    for (int i = 0; i < yearsOnOffer; ++i)
        titles.append(QString::number(firstYear_ + i));
    years_ = add<CustomSegmentView>(
        QRectF(0, 0, view()->width(), barHeight), titles, yearsOnOffer - 1,
        SegmentLook{.color = qiroGrayColor(), .chosenColor = darkBlackColor(), .dividers = false});
    years_->onSelect([this](int index) {
        if (const int year = firstYear_ + index; year != yearNum_)
            loadData(year);
    });
}

void PieViewController::addChart()
{
    pieChartView_ = add<PieChartView>(QRectF((view()->width() - chartSide) / 2, barHeight + 6, chartSide, chartSide));
    pieChartView_->onSelectedFinish([this](int index, double) { selectedFinish(index); });
    const auto &center = pieChartView_->centerView();
    centerLbl_ = center->add<Label>(QRectF(0, (center->height() - 40) / 2, center->width(), 40));
    centerLbl_->setFont(systemFont(15));
    centerLbl_->setAlignment(Qt::AlignHCenter);
    centerLbl_->setMaxLines(2);
    centerLbl_->setMinimumScale(0.6);
}

void PieViewController::addLegend()
{
    constexpr QSizeF bubble(300, 80);
    constexpr qreal side = 35, tip = 14;
    detailBtn_ = add<Button>(QRectF({(view()->width() - bubble.width()) / 2, pieChartView_->bottom() + 5}, bubble));
    detailBtn_->setBackgroundImage(Image::named("dialogue"));
    detailBtn_->onTap([this] { detailClick(); });
    showReultLbl_ = detailBtn_->add<Label>(QRectF(side, tip, bubble.width() - 2 * side, bubble.height() - tip));
    showReultLbl_->setFont(systemFont(15));
    showReultLbl_->setAlignment(Qt::AlignHCenter);
    showReultLbl_->setMaxLines(3); // the name of a class may take two
    showReultLbl_->setMinimumScale(0.8);
    arrow_ = detailBtn_->add<ImageView>(Image::named("more_grey"));
    arrow_->setCenter({bubble.width() - 10 - arrow_->width() / 2, (bubble.height() + tip) / 2});
    showLegend({{.text = "正在加载...", .color = qiroBlueColor()}});
}

void PieViewController::loadData(int year)
{
    const auto answered = [this, year](const Reply<VehVioStateData> &reply) {
        if (!reply.ok())
            return failed(reply.message);
        yearNum_ = year;
        vios_ = reply.data.vios;
        reloadView();
    };
    IllegalManager::shared().illegalStatistics(car_.hphm, car_.hpzl, year, awaited(answered));
}

/// The chart stays, and so does its year.
void PieViewController::failed(const QString &message)
{
    makeToast(message);
    if (yearNum_ > 0)
        years_->setChosen(yearNum_ - firstYear_);
    else
        showLegend({{.text = "加载失败，请重新选择年份"}});
}

void PieViewController::reloadView()
{
    selectIndex_ = -1;
    showTotals();
    if (vios_.isEmpty()) {
        showLegend({{.text = "本年度没有违章，继续保持哦"}});
        return pieChartView_->resumeData({{1, qiroGreenColor()}});
    }
    showLegend({}); // until the chart has turned to a class
    pieChartView_->resumeData(slicesOf(vios_));
}

void PieViewController::showTotals()
{
    int count = 0;
    Money fines;
    for (const wfflArrayVios &each : std::as_const(vios_)) {
        count += integerValue(each.wfsl);
        fines += Money::fromYuan(each.fkje);
    }
    const bool isClean = vios_.isEmpty();
    const QColor color = isClean ? qiroGreenColor() : qiroRedColor();
    centerLbl_->setRuns({{.text = "共违法"},
                         {.text = QString::number(count), .color = color},
                         {.text = "次\n罚"},
                         {.text = fines.number(), .color = color},
                         {.text = "元", .color = isClean ? QColor(Qt::black) : color}});
}

void PieViewController::showLegend(std::vector<TextRun> text)
{
    showReultLbl_->setRuns(std::move(text));
    arrow_->setHidden(selectIndex_ < 0);
}

void PieViewController::selectedFinish(int index)
{
    if (vios_.isEmpty())
        return;
    selectIndex_ = index;
    const wfflArrayVios &chosen = vios_[index];
    showLegend({{.text = chosen.wfsm + chosen.wfsl + "次", .color = colorOf(chosen)},
                {.text = "\n罚款" + Money::fromYuan(chosen.fkje).text()}});
}

void PieViewController::detailClick()
{
    if (selectIndex_ < 0)
        return;
    const wfflArrayVios &chosen = vios_[selectIndex_];
    open(make<PieDetailController>(chosen.wfsm, ViostaDetailParam{.hphm = car_.hphm,
                                                                  .hpzl = car_.hpzl,
                                                                  .year = QString::number(yearNum_),
                                                                  .wffz = chosen.wffz}));
}
