#include "features/exam_booking/LearningDrvCertManager.h"

namespace {

struct LearningDrvCertParam
{
    QString sfzmhm;
};
BOOST_DESCRIBE_STRUCT(LearningDrvCertParam, (), (sfzmhm))

template<Path path>
struct PermitService : Service<path, LearningDrvCertData>
{
    static constexpr bool needsData = true;
};
// clang-format off
struct LearningDrvCertService : PermitService<"/learningdrvcert/learnDrvCert"> {};
struct CheckLearningDrvCertService : PermitService<"/learningdrvcert/checkDrvCert"> {};
struct LearningDrvCertQrCodeService : Service<"/learningdrvcert/getDrvCertEwm", QString> {};
// clang-format on

} // namespace

void LearningDrvCertManager::getLearningDrvCert(Answer<LearningDrvCertData> result)
{
    request<LearningDrvCertService>(LearningDrvCertParam{}, std::move(result));
}

void LearningDrvCertManager::getLearningDrvCertQrCode(Answer<QString> result)
{
    request<LearningDrvCertQrCodeService>(Ticket{}, std::move(result));
}

void LearningDrvCertManager::checkLearningDrvCert(const QString &identityNumber, const QString &fzjg,
                                                  Answer<LearningDrvCertData> result)
{
    request<CheckLearningDrvCertService>(LearningDrvCertParam{identityNumber}, Ticket{.businessTypeFzjg = fzjg},
                                         std::move(result));
}
