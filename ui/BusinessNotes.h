#pragma once

#include "core/BaseManager.h"

// Which text of an office is wanted, and the text once it is there.
struct BusinessNotesModel
{
    QString fzjg; // the issuing office
    QString gnid; // the business function id
    QString tzlx; // "1": read before the business begins, "2": shown when it is done
    QString hdnr; // HTML
};

/// The texts that an office wants read before or after a business.
class BusinessNotes : public BaseManager<BusinessNotes>
{
public:
    /// Without a type the ticket doesn't name the office either.
    void getBusinessNotes(const BusinessNotesModel &model, const QString &type, Answer<BusinessNotesModel> result);
    /// The notice before somebody registers; no office is known yet.
    void getRegistrationNote(Answer<BusinessNotesModel> result);
};
