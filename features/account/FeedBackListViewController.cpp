#include "features/account/FeedBackListViewController.h"

#include "features/account/FeedbackCell.h"
#include "features/account/FeedbackManager.h"
#include "features/account/SettingViewController.h"
#include "features/account/SubmitFeedbackViewController.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"

FeedBackListViewController::FeedBackListViewController()
{
    setTitle("意见反馈");
    navigationItem().right = {
        barButton(Image::named("fankui"), [this] { open(make<SubmitFeedbackViewController>()); })};
}

void FeedBackListViewController::viewDidLoad()
{
    table_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    table_->setSource(this);
    feedback_.start(*this, table_, {}, [](const auto &page) {
        FeedbackManager::shared().feedbackList(page.number,
                                               page.answer([](const QList<FeedbackListData> &rows) { return rows; }));
    });
    NotificationCenter::shared().observe(weak_from_this(), "reloadFeedback",
                                         [this](auto &) { feedback_.setOutdated(); });
}

std::shared_ptr<TableCell> FeedBackListViewController::cellForRow(const IndexPath &path)
{
    const auto cell = table_->dequeue<FeedbackCell>("FeedbackCell", [this](const FeedbackListData &feedback) {
        open(make<SubmitFeedbackViewController>(feedback));
    });
    cell->setData(feedback_.rows()[path.section]);
    return cell;
}

void FeedBackListViewController::back()
{
    if (const auto settings = navigationController()->find<SettingViewController>())
        navigationController()->popTo(*settings);
    else
        BaseViewController::back();
}
