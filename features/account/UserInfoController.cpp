#include "features/account/UserInfoController.h"

#include "features/account/account.h"
#include "ui/Colors.h"
#include "ui/Dates.h"
#include "ui/Text.h"

void UserInfoController::viewDidLoad()
{
    UserFactsController::viewDidLoad();
    const auto hiddenNumber = [](const UserInfo &user) { return hideSFZMSubString(user.sfzmhm); };
    const auto address = [](const UserInfo &user) { return user.yjdz; };
    const auto mail = [](const UserInfo &user) { return user.dzyx; };
    const auto postcode = [](const UserInfo &user) { return user.yzbm; };
    form_->setSections(
        {{.rows = {factRow("姓名", name), factRow("身份证明号码", hiddenNumber), factRow("注册时间", registrationDay)}},
         {.rows = {leadingRow("手机号码", phone, [this] { changePhone(); }),
                   leadingRow("联系地址", address, [this] { edit(EditStyle::Address); }),
                   leadingRow("电子邮箱", mail, [this] { edit(EditStyle::Mail); }),
                   leadingRow("邮政编码", postcode, [this] { edit(EditStyle::Postcode); })}}});

    updateLabel_ = make<Label>(QRectF(0, 0, form_->width(), 30));
    updateLabel_->setFont(systemFont(12));
    updateLabel_->setTextColor(Qt::gray);
    updateLabel_->setAlignment(Qt::AlignHCenter);
    form_->setFooter(updateLabel_);
}

/// Leads nowhere before it is known what would be changed, but asks for that again: an edit sends all of it.
std::shared_ptr<ValueRow> UserInfoController::leadingRow(const QString &title, Fact fact, std::function<void()> next)
{
    const auto row = factRow(title, fact);
    row->setValueColor(darkBlackColor());
    row->onChoose([this, next = std::move(next)] { isCurrent_ ? next() : loadData(); });
    return row;
}

void UserInfoController::reloadUserInfo(const UserInfo &user)
{
    UserFactsController::reloadUserInfo(user);
    updateLabel_->setText("上次更新时间：" +
                          getDateStringByFormat(user.gxsj, "yyyy-MM-dd HH:mm:SS", "yyyy-MM-dd HH:mm"));
}

void UserInfoController::changePhone()
{
    ::changePhone(*this, whileOpen([this](const QString &phone) {
        UserInfo user = *user_;
        user.sjhm = phone;
        reloadUserInfo(user);
    }));
}

void UserInfoController::edit(EditStyle style)
{
    if (style != EditStyle::Address) {
        if (user_->yjdz.isNull())
            return makeToast("请先完善您的联系地址信息");
        if (!ifContainProvince(user_->yjdz))
            return makeToast("您的联系地址中未包含省份（直辖市）名称,请完善您的联系地址信息");
    }
    open(make<EditUserInfoViewController>(
        ChangeUserInfoParam{.dzyx = user_->dzyx, .yjdz = user_->yjdz, .yzbm = user_->yzbm}, style));
}
