#include "features/progress/SubmittedController.h"

#include "platform/NavigationController.h"
#include "ui/Business.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/NotesRow.h"
#include "ui/SubmittedHeader.h"

SubmittedController::SubmittedController(Submitted application) : application_(std::move(application))
{
    setTitle(application_.name);
    if (application_.showRecord)
        navigationItem().right = {barButton("申请记录", [this] { application_.showRecord(*this); })};
}

void SubmittedController::back()
{
    returnToBusinesses(*navigationController());
}

void SubmittedController::viewDidLoad()
{
    const Business &business = businessOf(application_.style);
    const FiledApplication filed{application_.fzjg, business.type, application_.wwlsh};
    const auto form = add<Form>(view()->bounds());
    form->setHeader(make<SubmittedHeader>(form->width(), [=, this] { openProgressOf(*this, filed); }));
    const BusinessNotesModel notes{.fzjg = filed.fzjg, .gnid = business.gnid, .tzlx = "2"};
    form->setSections(
        {{.rows = {make<ValueRow>("申请人", application_.applicant), make<ValueRow>("业务名称", application_.name),
                   make<ValueRow>("业务流水号", filed.wwlsh)}},
         {.rows = {make<NotesRow>(*this, notes, "2")}}});
}
