#pragma once

#include "core/BaseManager.h"
#include "features/licence/LicenceRecords.h"

/// The requests of all businesses of the licence.
class LicenceManager : public BaseManager<LicenceManager>
{
public:
    /// Whether a business may begin, and with what.
    void check(BusinessStyle renewal, const QString &fzjg, Answer<BhDrverModel> result);
    void check(BusinessStyle extension, const QString &fzjg, Answer<DelayModel> result);

    /// Answers the serial number of the application.
    void save(const BhDrverModel &renewal, const QString &code, Answer<QString> result);
    void save(const DelayModel &extension, const QString &code, Answer<QString> result);

    void photoState(Answer<checkDrivedataResult> result);
    void savePhoto(const QByteArray &photo, Answer<checkDrivedataResult> result);
};
