#include "features/vehicle_business/CljySjdViewController.h"

#include "features/vehicle_business/BhCarManager.h"
#include "features/vehicle_business/CljySubmitViewController.h"
#include "ui/Colors.h"
#include "ui/Dates.h"
#include "ui/Form.h"

CljySjdViewController::CljySjdViewController(CarCheckoutSubmitModel booking) : submitModel_(std::move(booking))
{
    setTitle("预约时间段");
}

void CljySjdViewController::viewDidLoad()
{
    setBackToHome(true);
    const auto footer = add<SubmitFooter>(view()->width(), "下一步", [this] { nextStep(); });
    footer->setBottom(view()->height());
    tableView_ = add<TableView>(view()->bounds().adjusted(0, 0, 0, -footer->height()), TableStyle::Grouped);
    tableView_->setRowHeight(50);
    tableView_->setSeparatorInset(0);
    tableView_->setSource(this);
    onReturn([this] { slots_.setOutdated(); });
    slots_.start(*this, tableView_, {}, [this](const auto &page) {
        const auto hours = [this](const QList<CarCheckoutTimeInterval> &answer) {
            isLoaded_ = true;
            return answer;
        };
        const auto total = [](const QList<CarCheckoutTimeInterval> &answer) { return int(answer.size()); };
        BhCarManager::shared().carCheckoutTimeInterval(submitModel_, page.answer(hours, total));
    });
}

std::shared_ptr<View> CljySjdViewController::headerView(int section)
{
    if (section == Facts)
        return nullptr;
    auto band = make<View>();
    const auto text = band->add<Label>(QRectF(10, 0, tableView_->width() - 10, 44), "请选择检验时间段");
    text->setFont(systemFont(17, true));
    text->setTextColor(darkBlackColor());
    return band;
}

std::shared_ptr<TableCell> CljySjdViewController::cellForRow(const IndexPath &path)
{
    if (path.section == Facts)
        return fact(path.row);
    return path.row == 0 ? heading() : slot(slots_.rows()[path.row - 1]);
}

std::shared_ptr<TableCell> CljySjdViewController::fact(int row)
{
    const auto cell = tableView_->dequeue<TableCell>("fact");
    cell->setSelectionStyle(SelectionStyle::None);
    cell->textLabel()->setFont(systemFont(15));
    cell->textLabel()->setTextColor(darkBlackColor());
    cell->textLabel()->setMaxLines(0);
    cell->textLabel()->setText(row == 0 ? submitModel_.station.name
                                        : "预约时间：" + dateToDefaultStr(submitModel_.day));
    return cell;
}

std::shared_ptr<TableCell> CljySjdViewController::heading()
{
    const auto cell = tableView_->dequeue<TableCell>("heading", CellStyle::Value);
    cell->setSelectionStyle(SelectionStyle::None);
    cell->textLabel()->setText("时间段");
    cell->detailLabel()->setText("状态");
    for (const auto &label : {cell->textLabel(), cell->detailLabel()}) {
        label->setFont(systemFont(17, true));
        label->setTextColor(darkBlackColor());
    }
    return cell;
}

std::shared_ptr<TableCell> CljySjdViewController::slot(const CarCheckoutTimeInterval &slot)
{
    static const QMap<int, QString> states{{1, "kongxian"}, {2, "fanmang"}, {3, "yongdu"}, {4, "yiman"}};
    const auto cell = tableView_->dequeue<TableCell>("slot");
    cell->setSelectionStyle(SelectionStyle::None);
    cell->imageView()->setImage(Image::named(isChosen(slot) ? "choose_03" : "unchoose"));
    cell->textLabel()->setFont(systemFont(17, true));
    cell->textLabel()->setTextColor(darkBlackColor());
    cell->textLabel()->setText(slot.text());
    cell->setAccessoryView(states.contains(slot.status)
                               ? make<ImageView>(QRectF(0, 0, 43, 22), Image::named(states[slot.status]))
                               : nullptr);
    return cell;
}

void CljySjdViewController::didSelectRow(const IndexPath &path)
{
    if (path.section == Facts || path.row == 0)
        return;
    const CarCheckoutTimeInterval &slot = slots_.rows()[path.row - 1];
    if (slot.isFull())
        return makeToast("预约已满");
    submitModel_.timeInterval = slot;
    tableView_->reloadData();
}

void CljySjdViewController::nextStep()
{
    if (std::ranges::none_of(slots_.rows(), [this](const auto &slot) { return isChosen(slot); }))
        makeToast("请选择检测时间段");
    else
        open(make<CljySubmitViewController>(submitModel_));
}
