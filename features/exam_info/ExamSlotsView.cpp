#include "features/exam_info/ExamSlotsView.h"

#include "ui/Colors.h"
#include "ui/ColumnsRow.h"

static constexpr qreal panelWidth = 280, rowHeight = 40;

static std::shared_ptr<ColumnsRow> heading(qreal top)
{
    const auto row = make<ColumnsRow>(std::vector<Column>(2));
    row->setTexts({"场次", "申请/计划人数"});
    row->setFrame({0, top, panelWidth, rowHeight});
    return row;
}

ExamSlotsView::ExamSlotsView(const YygetKsgbListResultData &plan) : slots_(plan.ccs)
{
    constexpr qsizetype mostAtOnce = 5;
    const auto site = add<Label>(QRectF(0, 0, panelWidth, 0), plan.ksdd);
    site->setBackgroundColor(qiroLightGrayColor());
    site->setInsets({10, 0, 10, 0});
    site->setFont(systemFont(15));
    site->setMaxLines(0);
    site->setHeight(qMax(rowHeight, site->sizeThatFits({site->width(), 1e6}).height()));
    const auto titles = heading(site->bottom());
    addSubview(titles);
    table_ =
        add<TableView>(QRectF(0, titles->bottom(), panelWidth, rowHeight * qreal(qMin(mostAtOnce, slots_.size()))));
    table_->setRowHeight(rowHeight);
    table_->setSeparatorInset(10);
    table_->setSelectable(false);
    table_->setSource(this);
    setFrame({0, 0, panelWidth, table_->bottom() + 10});
}

std::shared_ptr<TableCell> ExamSlotsView::cellForRow(const IndexPath &path)
{
    const auto cell = table_->dequeue<ColumnsRow>("slot", std::vector<Column>(2, {.fontSize = 13}));
    cell->setTexts({slots_[path.row].ccmc, applicantsOf(slots_[path.row])});
    return cell;
}
