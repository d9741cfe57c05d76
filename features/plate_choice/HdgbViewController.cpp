#include "features/plate_choice/HdgbViewController.h"

#include "features/plate_choice/HdgbFilterViewController.h"
#include "features/regions/LocalCitySelection.h"
#include "platform/NavigationController.h"
#include "ui/Colors.h"
#include "ui/Dates.h"
#include "ui/FilterViewController.h"
#include "ui/Text.h"

namespace {

/// Both halves of a row, or of the heading above them.
class Columns : public View
{
public:
    Columns(const QString &left, const QString &right)
    {
        for (const QString &text : {left, right}) {
            const auto label = add<Label>(QRectF(), text);
            label->setFont(systemFont(15));
            label->setAlignment(Qt::AlignHCenter);
            label->setMinimumScale(0.7);
        }
    }

    void setTexts(const QString &left, const QString &right)
    {
        label(0).setText(left);
        label(1).setText(right);
    }

protected:
    void layoutSubviews() override
    {
        for (const int column : {0, 1})
            label(column).setFrame({column * width() / 2, 0, width() / 2, height()});
    }

private:
    Label &label(int column) const { return static_cast<Label &>(*subviews()[std::size_t(column)]); }
};

class SegmentCell : public TableCell
{
public:
    SegmentCell() : columns_(contentView()->add<Columns>("", "")) { setSelectionStyle(SelectionStyle::None); }

    void show(const AppvehxhGetHdListResulthds &segment) { columns_->setTexts(segment.tfrq, segment.subhd); }

protected:
    void layoutSubviews() override
    {
        TableCell::layoutSubviews();
        columns_->setFrame(bounds());
    }

private:
    std::shared_ptr<Columns> columns_;
};

SegmentQuery firstQuery()
{
    const SecurityAuth &session = SecurityAuth::shared();
    const QDate today = QDate::currentDate();
    SegmentQuery query{.office = IssuingOffice::ofUser(),
                       .cityName = session.loginFlag ? session.registerLocation : LocalCitySelection::city()};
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
    tableView_->setSource(this);
    segments_.start(*this, tableView_, {.empty = "未查询到符合条件的号段信息"},
                    [this](const Segments::Page &page) { ask(page); });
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
        label->setHeight(label->sizeThatFits({label->width(), 1e6}).height());
    tableView_->setHeader(label);
}

std::shared_ptr<TableCell> HdgbViewController::cellForRow(const IndexPath &path)
{
    const auto cell = tableView_->dequeue<SegmentCell>("segment");
    cell->show(segments_.rows()[path.row]);
    return cell;
}

std::shared_ptr<View> HdgbViewController::headerView(int)
{
    return make<Columns>("投放日期", "号段");
}

void HdgbViewController::filterMe()
{
    const auto confirmed = whileOpen([this](const SegmentQuery &query) {
        query_ = std::make_shared<SegmentQuery>(query);
        segments_.restart();
    });
    FilterViewController::sharedFilterController().presentWithContentViewController(
        make<HdgbFilterViewController>(*query_, confirmed));
}
