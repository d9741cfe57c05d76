#pragma once

#include "core/BaseManager.h"
#include "features/progress/ProgressRecords.h"
#include "features/regions/DirectoryModel.h"

/// How the user's applications get on, and the documents that they lead to. All of it comes from the user's own
/// server, also for other offices.
class BusinessProgressManger : public BaseManager<BusinessProgressManger>
{
public:
    /// The applications at an office, the newest first. `fromCache` answers with the last list of that office, or not
    /// at all.
    void fetchProgressList(const QString &fzjg, bool fromCache, Answer<QList<GetProcessResultDataPro>> result);
    void fetchProgressDetail(const FiledApplication &application, Answer<BusinessProgressDetailModel> result);
    /// An order of handled violations.
    void fetchSelctedIllegal(const FiledApplication &order, Answer<ProcessGetVoiInfoResultData> result);

    void fetchStationDetail(const BusinessProgressDetailModel &model, Answer<DirectoryModel> result);
    void fetchMailProgress(const BusinessProgressDetailModel &model,
                           Answer<QList<GetProcessTracesResultTraces>> result);
    void fetchBusinessReceipt(const BusinessProgressDetailModel &model, Answer<YqprintResultData> result);
    void processGetAcceptanceCert(const BusinessProgressDetailModel &model, Answer<GetAcceptanceCertResultData> result);
    void processGetAcceptanceCertPic(const BusinessProgressDetailModel &model, Answer<Picture> result);
};
