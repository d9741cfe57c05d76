#include "features/account/SettingViewController.h"

#include "core/CacheServer.h"
#include "features/account/AboutViewController.h"
#include "features/account/FeedBackListViewController.h"
#include "features/account/FeedbackManager.h"
#include "features/account/SubmitFeedbackViewController.h"
#include "features/account/UIShareView.h"
#include "features/signin/signin.h"
#include "ui/Alert.h"
#include "ui/Colors.h"
#include "ui/CommonManager.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/RootContainer.h"

static std::shared_ptr<ValueRow> rowTo(const QString &title, std::function<void()> open)
{
    auto row = make<ValueRow>(title);
    row->onChoose(std::move(open));
    return row;
}

SettingViewController::SettingViewController()
{
    setTitle("设置");
}

void SettingViewController::viewDidLoad()
{
    cacheRow_ = make<ValueRow>("清理缓存");
    cacheRow_->onTap([this] { clearCache(); });
    FormSection tools{.rows = {cacheRow_, rowTo("分享给好友", [this] { shareApp(*this); })}};
    settingView_ = add<Form>(view()->bounds());
    if (SecurityAuth::shared().loginFlag) {
        tools.rows.push_back(rowTo("意见反馈", [this] { loadFeedback(); }));
        settingView_->setSubmit("退出账号", [this] { logout(); })->setBackgroundColor(qiroRedColor());
    }
    settingView_->setSections({tools, {.rows = {rowTo("关于", [this] { open(make<AboutViewController>()); })}}});
}

void SettingViewController::viewWillAppear(bool)
{
    cacheRow_->setValue(CacheServer::GetCache());
}

void SettingViewController::clearCache()
{
    makeToastActivity("清理中...");
    const bool isCleared = CacheServer::ClearCache();
    clearing_ = Timer::once(1, [this, isCleared] {
        hideToastActivity();
        makeToast(isCleared ? "清理完成" : "清理失败，请稍后再试");
        cacheRow_->setValue(CacheServer::GetCache());
    });
}

void SettingViewController::loadFeedback()
{
    const auto show = [this](const QList<FeedbackListData> &earlier) {
        if (earlier.isEmpty())
            open(make<SubmitFeedbackViewController>());
        else
            open(make<FeedBackListViewController>());
    };
    FeedbackManager::shared().feedbackList(0, awaited(show));
}

void SettingViewController::logout()
{
    confirm("请确认是否要退出", [] {
        CommonManager::shared().logout({}); // whatever the server says, nobody stays signed in here
        forgetStoredUser(Forget::Traces);
        RootContainer::shared().signOut();
    });
}
