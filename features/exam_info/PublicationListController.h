#pragma once

#include "features/exam_info/ListFilter.h"
#include "features/exam_info/PublicationManager.h"
#include "platform/TableView.h"
#include "ui/PagedList.h"

/// How one list of publications differs from the others.
struct Publication
{
    QString title, empty;
    std::function<void(PublicationManager &, const ExamInfoPublishParam &, int, PublicationManager::List)> list;
    bool hasSubject = false;

    // Of lists whose rows lead to a page. The others show portraits.
    QStringList headings = {};
    QString detailTitle = {};
    std::function<void(PublicationManager &, const ProcityResultDataProvCity &, const QString &,
                       PublicationManager::Page)>
        detail = {};

    static const Publication sites, routes, examiners;
};

/// The exam sites, the routes or the examiners of a city.
class PublicationListController : public BaseViewController, private TableSource
{
public:
    explicit PublicationListController(const Publication &publication);

protected:
    void viewDidLoad() override;

private:
    using Rows = PagedList<Published>;

    int numberOfRows(int) override { return int(rows_.rows().size()); }
    qreal heightForRow(const IndexPath &) override { return automatic; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;

    void ask(const Rows::Page &page);
    void openFilter();

    const Publication &publication_;
    ListFilter<ExamInfoPublishParam> filter_;
    Rows rows_;
    std::shared_ptr<TableView> table_;
};
