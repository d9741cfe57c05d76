#include "features/regions/OfficeList.h"

#include "features/regions/DirectoryTableViewCell.h"
#include "features/regions/regions.h"
#include "ui/BaseViewController.h"
#include "ui/PhoneMenu.h"
#include "ui/Toast.h"

OfficeList::OfficeList(BaseViewController &screen, const QRectF &frame)
    : screen_(screen), table_(screen.add<TableView>(frame, TableStyle::Grouped))
{
    table_->setSource(this);
}

void OfficeList::show(const QList<DirectoryModel> &offices)
{
    clear();
    offices_ = offices;
    if (offices.isEmpty())
        showBlankViewWithMessage(*table_, "您好，没有查询到相关信息。");
}

void OfficeList::clear()
{
    offices_.clear();
    hideBlankView(*table_);
    table_->setContentOffset({});
    table_->reloadData();
}

std::shared_ptr<TableCell> OfficeList::cellForRow(const IndexPath &path)
{
    const auto cell = table_->dequeue<DirectoryTableViewCell>("DirectoryTableViewCell");
    const DirectoryModel &office = offices_[path.section];
    cell->config(office);
    cell->onPhone([phones = office.phoneArr] { callOneOf(phones); });
    cell->onLocation([this, office] { openPlace(screen_, office, SiteKind::Office); });
    return cell;
}

qreal OfficeList::heightForRow(const IndexPath &path)
{
    return DirectoryTableViewCell::heightWithModel(offices_[path.section], table_->width());
}

void OfficeList::didSelectRow(const IndexPath &path)
{
    bool &isExpanded = offices_[path.section].isExpanded;
    isExpanded = !isExpanded;
    table_->reloadSections({path.section});
}
