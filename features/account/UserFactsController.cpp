#include "features/account/UserFactsController.h"

#include "features/account/UserInfoCenterManager.h"
#include "ui/Dates.h"
#include "ui/Text.h"

void UserFactsController::viewDidLoad()
{
    form_ = add<Form>(view()->bounds());
}

void UserFactsController::viewWillAppear(bool)
{
    if (!user_)
        UserInfoCenterManager::shared().keptUserInfo(
            whileOpen([this](const Reply<UserInfo> &reply) { reloadUserInfo(reply.data); }));
    loadData();
}

void UserFactsController::loadData()
{
    isCurrent_ = false;
    UserInfoCenterManager::shared().getUserInfo(awaited([this](const UserInfo &user) {
        isCurrent_ = true;
        reloadUserInfo(user);
    }));
}

std::shared_ptr<ValueRow> UserFactsController::factRow(const QString &title, Fact fact)
{
    return facts_.emplace_back(make<ValueRow>(title), fact).first;
}

void UserFactsController::reloadUserInfo(const UserInfo &user)
{
    user_ = user;
    for (const auto &[row, fact] : facts_)
        row->setValue(fact(user));
    form_->update();
}

QString UserFactsController::phone(const UserInfo &user)
{
    return hideSJHMSubString(user.sjhm);
}

QString UserFactsController::registrationDay(const UserInfo &user)
{
    const QString day = getDateStringByFormat(user.zcsj, "yyyy-MM-dd HH:mm:SS", "yyyy-MM-dd");
    return day.isEmpty() ? user.zcsj : day;
}
