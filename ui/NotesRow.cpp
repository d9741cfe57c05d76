#include "ui/NotesRow.h"

#include "platform/ListView.h"
#include "ui/BaseViewController.h"
#include "ui/Markup.h"
#include "ui/Text.h"

NotesRow::NotesRow(BaseViewController &screen, const BusinessNotesModel &notes, const QString &type)
{
    setSelectionStyle(SelectionStyle::None);
    textLabel()->setFont(systemFont(12));
    textLabel()->setMaxLines(0);
    BusinessNotes::shared().getBusinessNotes(notes, type, screen.awaited([this](const BusinessNotesModel &answer) {
        textLabel()->setRuns(textRuns(filterWebString(answer.hdnr)));
        if (list())
            list()->update();
    }));
}
