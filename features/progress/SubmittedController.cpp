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
        navigationItem().right = {barButton("申请记录", application_.showRecord)};
}

void SubmittedController::back()
{
    // Vehicles are chosen on the second screen, for one business after the other.
    const auto &stack = navigationController()->viewControllers();
    const bool hasChooser = businessOf(application_.style).type == u"1" && stack.size() > 2;
    navigationController()->popTo(*stack[hasChooser]);
}

void SubmittedController::viewDidLoad()
{
    const auto &[style, name, applicant, fzjg, wwlsh, showRecord] = application_;
    const Business &business = businessOf(style);
    const auto form = add<Form>(view()->bounds());
    form->setHeader(make<SubmittedHeader>(form->width(), [=, this, &business] {
        openProgressOf(*this, {.fzjg = fzjg, .businessType = business.type, .wwlsh = wwlsh});
    }));
    const BusinessNotesModel notes{.fzjg = fzjg, .gnid = business.gnid, .tzlx = "2"};
    form->setSections({{.rows = {make<ValueRow>("申请人", applicant), make<ValueRow>("业务名称", name),
                                 make<ValueRow>("业务流水号", wwlsh)}},
                       {.rows = {make<NotesRow>(*this, notes, "2")}}});
}
