#pragma once

#include "platform/TableCell.h"
#include "ui/BusinessNotes.h"

class BaseViewController;

/// What an office wants known after a business. The row asks for the text and grows with it.
class NotesRow : public TableCell
{
public:
    /// The type is that of the request.
    NotesRow(BaseViewController &screen, const BusinessNotesModel &notes, const QString &type);
};
