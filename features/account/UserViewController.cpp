#include "features/account/UserViewController.h"

#include "features/account/DeleteUserViewController.h"
#include "features/account/EnableUserViewController.h"
#include "features/account/SettingViewController.h"
#include "features/account/UserInfoCenterManager.h"
#include "features/account/UserInfoController.h"
#include "features/binding/binding.h"
#include "features/delivery/delivery.h"
#include "features/exam_booking/exam_booking.h"
#include "features/progress/progress.h"
#include "features/regions/LocalCitySelection.h"
#include "features/regions/regions.h"
#include "features/signin/signin.h"
#include "platform/NavigationController.h"
#include "ui/DesignScale.h"
#include "ui/PhotoMenu.h"
#include "ui/RootContainer.h"

struct UserViewController::Way
{
    const char *title, *icon;
    void (*open)(BaseViewController &from);
    bool forGuests = false;
};

namespace {

template<class Screen>
void openOwn(BaseViewController &from)
{
    from.open(make<Screen>());
}

void openCities(BaseViewController &from)
{
    from.open(makeProvinceViewController(ForPersonalCentre));
}

void changePattern(BaseViewController &from)
{
    from.open(makeChangeGesturePwdController());
}

bool isSignedIn()
{
    if (SecurityAuth::shared().loginFlag)
        return true;
    RootContainer::shared().showController(Overlay::SignIn);
    return false;
}

} // namespace

UserViewController::UserViewController()
{
    setTitle("我的个人中心");
    navigationItem().right = {barButton(Image::named("icon_setting"), [this] { open(make<SettingViewController>()); })};
}

void UserViewController::viewDidLoad()
{
    static constexpr Way data[] = {
        {"我的信息", "icon_name_user", openOwn<UserInfoController>},
        {"我的机动车", "icon_car", openMyCars},
        {"我的驾驶证", "icon_licence_user", openMyDrivers},
        {"我的学习驾驶证明", "icon_driving_certification", openLearnerPermit},
        {"绑定单位申请", "icon_guakao", openBindingUnits},
        {"网办进度", "icon_plan_user", openProgress},
        {"邮寄地址", "icon_address_user", openAddresses},
    };
    static constexpr Way cities{"默认城市", "icon_gps", openCities, true};
    static constexpr Way security[] = {
        {"登录密码修改", "icon_password_user", changePassword},
        {"手势密码修改", "icon_hand_user", changePattern},
        {"删除账户", "icon_delete-1", openOwn<DeleteUserViewController>},
        {"暂停账户", "icon_stop", openOwn<PauseUserViewController>},
        {"启用账户", "icon_enable", openOwn<EnableUserViewController>, true},
    };
    FormSection own, access;
    for (const Way &way : data)
        own.rows.push_back(rowTo(way));
    own.rows.push_back(city_ = rowTo(cities));
    for (const Way &way : security)
        access.rows.push_back(rowTo(way));
    userTableView_ = add<Form>(view()->bounds());
    userTableView_->setSections({own, access});
}

std::shared_ptr<ValueRow> UserViewController::rowTo(const Way &way)
{
    const auto row = make<ValueRow>(way.title);
    row->imageView()->setImage(Image::named(way.icon));
    row->onChoose([this, way] {
        if (way.forGuests || isSignedIn())
            way.open(*this);
    });
    return row;
}

void UserViewController::viewWillAppear(bool)
{
    userTableView_->setHeader(tableViewHeaderView());
    city_->setValue(LocalCitySelection::city());
}

std::shared_ptr<View> UserViewController::tableViewHeaderView()
{
    const SecurityAuth &session = SecurityAuth::shared();
    const DesignScale scale = DesignScale::ofScreen();
    const auto header = make<ImageView>(scale.rect(0, 0, 320, 100), Image::named("img_background_user"));
    header->setTouchable(true);
    const auto photoView = userPortrait(scale.rect(130, 10, 60, 60), session.username);
    photoView->onTap([this] { choosePhoto(); });
    header->addSubview(photoView);
    const auto nameLabel =
        header->add<Label>(scale.rect(0, 75, 320, 20), session.loginFlag ? session.userinfo.userinfo.xm : "未登录");
    nameLabel->setTextColor(Qt::white);
    nameLabel->setAlignment(Qt::AlignHCenter);
    return header;
}

void UserViewController::choosePhoto()
{
    if (isSignedIn())
        ::choosePhoto({.title = {}, .library = "从手机相册中选择", .square = true},
                      whileOpen([this](const QImage &photo) { changePhoto(photo); }));
}

void UserViewController::changePhoto(const QImage &photo)
{
    const auto changed = [this] { userTableView_->setHeader(tableViewHeaderView()); };
    UserInfoCenterManager::shared().changePhoto(photo, submitted(changed, "上传中...", "头像上传成功"));
}
