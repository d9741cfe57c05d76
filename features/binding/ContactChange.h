#pragma once

#include "core/Reply.h"
#include "features/binding/BindingRecords.h"

/// The contact details of a vehicle or of a licence, and all in which their two forms differ.
struct ContactChange
{
    QString title, archive;                         // "机动车" or "驾驶证"
    QString functionId;                             // the business for which the SMS code is sent
    std::vector<std::pair<QString, QString>> facts; // whose details they are
    ChangeDriveLicenseContactParam contact;         // as they are kept now
    std::function<void(const ChangeDriveLicenseContactParam &contact, const QString &code, Answer<Nothing> result)>
        save;

    static ContactChange of(const vehcontactData &vehicle);
    static ContactChange of(const MyBindLicenseResult &licence);
};
