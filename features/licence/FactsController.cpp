#include "features/licence/FactsController.h"

#include "platform/NavigationController.h"

FactsController::FactsController(FactsPage page) : page_(std::move(page))
{
    setTitle(page_.title);
}

void FactsController::back()
{
    if (page_.screensKept > 0)
        navigationController()->popTo(*navigationController()->viewControllers()[page_.screensKept - 1]);
    else
        BaseViewController::back();
}

void FactsController::viewDidLoad()
{
    const auto form = add<Form>(view()->bounds());
    form->setSections(page_.sections);
    if (page_.next)
        form->setSubmit("下一步", [this] { page_.next(*this); });
}
