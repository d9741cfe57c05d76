#pragma once

#include "core/BaseManager.h"
#include "features/exam_booking/LearnerRecords.h"

/// Learner's permits.
class LearningDrvCertManager : public BaseManager<LearningDrvCertManager>
{
public:
    /// The signed-in user's.
    void getLearningDrvCert(Answer<LearningDrvCertData> result);
    /// Its code, a picture in Base64.
    void getLearningDrvCertQrCode(Answer<QString> result);
    /// Somebody else's.
    void checkLearningDrvCert(const QString &identityNumber, const QString &fzjg, Answer<LearningDrvCertData> result);
};
