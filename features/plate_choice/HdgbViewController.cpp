#include "features/plate_choice/HdgbViewController.h"

#include "features/plate_choice/HdgbFilterViewController.h"
#include "platform/NavigationController.h"
#include "ui/Colors.h"
#include "ui/ColumnsRow.h"
#include "ui/Dates.h"
#include "ui/FitHeight.h"
#include "ui/Text.h"

namespace {

std::vector<Column> columns()
{
    return std::vector<Column>(2, {.color = Qt::black, .fontSize = 15});
}

SegmentQuery firstQuery()
{
    const QDate today = QDate::currentDate();
    SegmentQuery query;
    query.setCity(ownRegion());
    query.param.kssj = dateToDefaultStr(today);
    query.param.jssj = dateToDefaultStr(endOfMonth(today));
    return query;
}

} // namespace

HdgbViewController::HdgbViewController() : query_(std::make_shared<SegmentQuery>(firstQuery()))
{
    setTitle("号段公布");
    navigationItem().right = {barButton(Image::named("shaixuan"), [this] { filterMe(); })};
}

void HdgbViewController::viewDidLoad()
{
    tableView_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    tableView_->setSeparatorInset(0);
    tableView_->setSelectable(false);
    tableView_->setSource(this);
    segments_.start(*this, tableView_, "未查询到符合条件的号段信息", [this](const Segments::Page &page) { ask(page); });
}

void HdgbViewController::ask(const Segments::Page &page)
{
    const Answer<AppvehxhGetHdListResultData> answer = page.answer(
        [this](const AppvehxhGetHdListResultData &data) {
            showDescription(data.hdms);
            return data.hds;
        },
        [](const AppvehxhGetHdListResultData &data) { return data.totalCount; });

    const auto askForSegments = [query = query_, number = page.number, answer] {
        if (query->offices->isEmpty()) // nobody there has released any
            return answer({.codeIndex = ResultCodeList::Success});
        ChooseCarNumManager::shared().getHdList(query->office, query->param, number, answer);
    };
    if (query_->offices)
        return askForSegments();
    ChooseCarNumManager::shared().getCgsList(
        query_->office, [query = query_, answer, askForSegments](const auto &reply) {
            if (!reply.ok())
                return answer(BaseServer::replyTo<AppvehxhGetHdListResultData>(reply));
            query->setOffices(reply.data);
            askForSegments();
        });
}

void HdgbViewController::showDescription(const QString &hdms)
{
    constexpr qreal side = 15, above = 8;
    const auto label = make<Label>(QRectF(0, 0, tableView_->width(), 1), filterValidStr(hdms));
    label->setBackgroundColor(Qt::white);
    label->setFont(systemFont(12));
    label->setTextColor(midBlackColor());
    label->setMaxLines(0);
    label->setInsets({side, above, side, above});
    if (isValid(hdms))
        fitHeight(*label);
    tableView_->setHeader(label);
}

std::shared_ptr<TableCell> HdgbViewController::cellForRow(const IndexPath &path)
{
    const AppvehxhGetHdListResulthds &segment = segments_.rows()[path.row];
    const auto cell = tableView_->dequeue<ColumnsRow>("segment", columns());
    cell->setTexts({segment.tfrq, segment.subhd});
    return cell;
}

std::shared_ptr<View> HdgbViewController::headerView(int)
{
    auto heading = make<ColumnsRow>(columns());
    heading->setTexts({"投放日期", "号段"});
    heading->setBackgroundColor(TableView::groupedBackground());
    return heading;
}

void HdgbViewController::filterMe()
{
    const auto confirmed = whileOpen([this](const SegmentQuery &query) {
        query_ = std::make_shared<SegmentQuery>(query);
        showDescription({});
        segments_.restart();
    });
    CityFilterController::show(make<HdgbFilterViewController>(*query_, confirmed));
}
