#include "features/exam_info/PublicationListController.h"

#include "features/exam_info/ExaminerCell.h"
#include "features/exam_info/ProvinceCityFilterViewController.h"
#include "platform/NavigationController.h"
#include "ui/ColumnsRow.h"
#include "ui/Text.h"
#include "ui/WebPageController.h"

const Publication Publication::sites{.title = "考试场地信息",
                                     .empty = "未查询到符合条件的考试场地信息",
                                     .list = &PublicationManager::getExamSitesPublishList,
                                     .hasSubject = true,
                                     .headings = {"考试场地", "考试车型"},
                                     .detailTitle = "考试场地详情",
                                     .detail = &PublicationManager::getExamSitesPublishDetail};

const Publication Publication::routes{.title = "自学直考路线信息",
                                      .empty = "未查询到符合条件的自学直考路线信息",
                                      .list = &PublicationManager::getExamRoutesPublishList,
                                      .headings = {"路线名称", "准驾车型"},
                                      .detailTitle = "自学直考路线详情",
                                      .detail = &PublicationManager::getExamRoutesPublishDetail};

const Publication Publication::examiners{
    .title = "考试员", .empty = "未查询到符合条件的考试员信息", .list = &PublicationManager::queryForExaminerList};

static std::vector<Column> columns()
{
    return std::vector<Column>(2, {.alignment = Qt::AlignLeft, .fontSize = 15});
}

PublicationListController::PublicationListController(const Publication &publication) : publication_(publication)
{
    setTitle(publication.title);
}

void PublicationListController::viewDidLoad()
{
    navigationItem().right = {barButton(Image::named("shaixuan"), [this] { openFilter(); })};
    const QStringList &headings = publication_.headings;
    table_ = add<TableView>(headings.isEmpty() ? view()->bounds() : addHeading(*view(), columns(), headings));
    table_->setSeparatorInset(0);
    table_->setRowHeight(50);
    table_->setSource(this);
    rows_.start(*this, table_, publication_.empty, [this](const auto &page) { ask(page); });
}

void PublicationListController::ask(const Rows::Page &page)
{
    const ExamInfoPublishParam param = filter_.ofPage(page.number);
    const auto arrived = [=, this](const QList<Published> &rows) {
        filter_.shown = param;
        return rows;
    };
    publication_.list(PublicationManager::shared(), param, page.number, page.answer(arrived));
}

std::shared_ptr<TableCell> PublicationListController::cellForRow(const IndexPath &path)
{
    const Published &row = rows_.rows()[path.row];
    if (!publication_.detail) {
        const auto cell = table_->dequeue<ExaminerCell>("examiner");
        cell->setExaminer(row);
        return cell;
    }
    const auto cell = table_->dequeue<ColumnsRow>("site", columns());
    cell->setTexts({filterValidStr(row.name), filterValidStr(row.classes)});
    cell->setAccessory(Accessory::Disclosure);
    return cell;
}

void PublicationListController::didSelectRow(const IndexPath &path)
{
    if (!publication_.detail)
        return;
    const auto arrived = [this](const ExamPublishHtmlData &page) {
        if (isValid(page.html))
            open(make<WebPageController>(publication_.detailTitle, QUrl(), page.html));
    };
    publication_.detail(PublicationManager::shared(), filter_.shown.place, rows_.rows()[path.row].xh, awaited(arrived));
}

void PublicationListController::openFilter()
{
    const auto confirmed = [this](const ExamInfoPublishParam &param) {
        filter_.chosen = param;
        rows_.refresh();
    };
    CityFilterController::show(
        make<ProvinceCityFilterViewController>(filter_.chosen, publication_.hasSubject, whileOpen(confirmed)));
}
