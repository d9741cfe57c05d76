#pragma once

#include "core/BaseManager.h"
#include "features/regions/regions.h"

/// Which publications a list shows.
struct ExamInfoPublishParam
{
    ProcityResultDataProvCity place = ownRegion();
    int subject = 0; // of examSubjects(); counts for sites only
};
const QStringList &examSubjects();

/// A site, a route or an examiner.
struct Published
{
    QString name;     // of an examiner only where no number is known
    QString classes;  // of licences
    QString xh;       // names the page that tells more
    QString jh, zplj; // an examiner's badge number, and the address of his photo
};

struct ExamPublishHtmlData
{
    QString html;
};
BOOST_DESCRIBE_STRUCT(ExamPublishHtmlData, (), (html))

/// What a city publishes about its exams, ten at a time. Past the end comes an empty page.
class PublicationManager : public BaseManager<PublicationManager>
{
public:
    using List = Answer<QList<Published>>;
    using Page = Answer<ExamPublishHtmlData>;

    void getExamSitesPublishList(const ExamInfoPublishParam &param, int page, List result);
    void getExamRoutesPublishList(const ExamInfoPublishParam &param, int page, List result);
    void queryForExaminerList(const ExamInfoPublishParam &param, int page, List result);

    void getExamSitesPublishDetail(const ProcityResultDataProvCity &place, const QString &xh, Page result);
    void getExamRoutesPublishDetail(const ProcityResultDataProvCity &place, const QString &xh, Page result);
};
