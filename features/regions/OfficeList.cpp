#include "features/regions/OfficeList.h"

#include "features/regions/DirectoryTableViewCell.h"
#include "features/regions/regions.h"
#include "ui/PhoneMenu.h"

OfficeList::OfficeList(BaseViewController &screen, const QRectF &frame)
    : screen_(screen), table_(screen.add<TableView>(frame, TableStyle::Grouped))
{
    table_->setSource(this);
}

void OfficeList::search(Search search, const QString &activity)
{
    const bool isFirst = !std::exchange(search_, std::move(search));
    if (!isFirst)
        return offices_.refresh();
    offices_.start(
        screen_, table_, "您好，没有查询到相关信息。", [this](const auto &page) { search_(page.answer()); }, activity);
}

void OfficeList::clear()
{
    if (search_)
        offices_.clear();
}

std::shared_ptr<TableCell> OfficeList::cellForRow(const IndexPath &path)
{
    const auto cell = table_->dequeue<DirectoryTableViewCell>("DirectoryTableViewCell");
    const DirectoryModel &office = offices()[path.section];
    cell->config(office);
    cell->onPhone([phones = office.phoneArr] { callOneOf(phones); });
    cell->onLocation([this, office] { openPlace(screen_, office, SiteKind::Office); });
    return cell;
}

qreal OfficeList::heightForRow(const IndexPath &path)
{
    return DirectoryTableViewCell::heightWithModel(offices()[path.section], table_->width());
}

void OfficeList::didSelectRow(const IndexPath &path)
{
    bool &isExpanded = offices_.rows()[path.section].isExpanded;
    isExpanded = !isExpanded;
    table_->reloadSections({path.section});
}
