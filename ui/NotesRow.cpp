#include "ui/NotesRow.h"

#include "platform/ListView.h"
#include "ui/BaseViewController.h"
#include "ui/Markup.h"
#include "ui/Text.h"
#include "ui/Toast.h"

NotesRow::NotesRow(BaseViewController &screen, BusinessNotesModel notes, const QString &type)
    : screen_(screen), notes_(std::move(notes)), type_(type)
{
    setSelectionStyle(SelectionStyle::None);
    textLabel()->setFont(systemFont(12));
    textLabel()->setMaxLines(0);
    load();
}

void NotesRow::load()
{
    const auto show = [this](const Reply<BusinessNotesModel> &reply) {
        if (reply.ok()) {
            textLabel()->setRuns(textRuns(filterWebString(reply.data.hdnr)));
            onTap({});
        } else {
            screen_.makeToast(reply.message);
            textLabel()->setText(notLoaded);
            onTap([this] { load(); });
        }
        if (list())
            list()->update();
    };
    BusinessNotes::shared().getBusinessNotes(notes_, type_, screen_.awaited(show));
}
