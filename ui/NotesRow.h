#pragma once

#include "platform/TableCell.h"
#include "ui/BusinessNotes.h"

class BaseViewController;

/// What an office wants known after a business. The row asks for the text and grows with it.
class NotesRow : public TableCell
{
public:
    /// The type is that of the request.
    NotesRow(BaseViewController &screen, BusinessNotesModel notes, const QString &type);

private:
    void load();

    BaseViewController &screen_;
    const BusinessNotesModel notes_;
    const QString type_;
};
