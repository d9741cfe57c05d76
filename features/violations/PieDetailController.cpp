#include "features/violations/PieDetailController.h"

#include "features/violations/IllegalCell.h"
#include "features/violations/IllegalManager.h"
#include "features/violations/ViolationLines.h"

PieDetailController::PieDetailController(const QString &title, const ViostaDetailParam &param) : paramModel_(param)
{
    setTitle(title);
}

void PieDetailController::viewDidLoad()
{
    table_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    table_->setSeparatorsHidden(true);
    table_->setSource(this);
    resultData_.start(*this, table_, {}, [this](const auto &page) {
        IllegalManager::shared().illeStatisticsDetail(paramModel_, page.answer());
    });
}

std::shared_ptr<TableCell> PieDetailController::cellForRow(const IndexPath &path)
{
    const auto cell = table_->dequeue<IllegalCell>("carIdentifier");
    cell->setLines(violationLines(resultData_.rows()[path.section]));
    return cell;
}
