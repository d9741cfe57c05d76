#include "features/account/DeleteUserManager.h"
#include "features/account/FeedbackManager.h"
#include "features/account/UserInfoCenterManager.h"
#include "features/binding/BindingManager.h"
#include "features/binding/UnitManager.h"
#include "features/delivery/DeliveryManager.h"
#include "features/licence/LicenceManager.h"
#include "features/payments/ExamFeeManager.h"
#include "features/payments/FineManager.h"
#include "features/plate_choice/ChooseCarNumManager.h"
#include "features/signin/IdentityManager.h"
#include "features/signin/LoginRegisterManager.h"
#include "features/vehicle_business/BhCarManager.h"
#include "features/violations/IllegalManager.h"
#include "platform/NotificationCenter.h"
#include "tests/support/ScreenTest.h"
#include "ui/Images.h"

namespace {

/// Hands any answer to a screen that goes on with nothing.
struct Told
{
    BaseViewController &screen;

    template<class T>
    operator Answer<T>() const
    {
        return screen.submitted([] {});
    }
};

struct Submitted
{
    QString path, deed, whereToLook;
    void (*submit)(const Told &answer);
    QString reloads = {}; // the notification that has the lists and counts loaded again
    QJsonValue success = QJsonObject{{"url", "http://bank"}};
};

QByteArray photo()
{
    return compressImage(QImage(9, 9, QImage::Format_RGB32), 9, 9);
}

void renewLicence(const Told &told)
{
    BhDrverModel renewal;
    renewal.businessStyle = BusinessStyle::LicenceRenewal;
    LicenceManager::shared().save(renewal, {}, told);
}

void extendLicence(const Told &told)
{
    DelayModel extension;
    extension.businessStyle = BusinessStyle::ReviewExtension;
    extension.delayImgData = photo();
    LicenceManager::shared().save(extension, {}, told);
}

const Submitted submissions[] = {
    {"/userinfo/bind/veh", "绑定机动车", "首页", [](auto &told) { BindingManager::shared().bindCar({}, told); },
     "kReloadHomeData"},
    {"/userinfo/unbind/veh", "解绑机动车", "首页", [](auto &told) { BindingManager::shared().unBindCar({}, told); },
     "kReloadHomeData"},
    {"/userinfo/bind/drv", "绑定驾驶证", "首页", [](auto &told) { BindingManager::shared().bindDriver({}, {}, told); },
     "kReloadHomeData"},
    {"/userinfo/unbind/drv", "解绑驾驶证", "首页",
     [](auto &told) { BindingManager::shared().unBindDriveLicense("1", told); }, "kReloadHomeData"},
    {"/userinfo/update/drv", "变更驾驶证联系方式", "首页“变更联系方式”",
     [](auto &told) { BindingManager::shared().changeDrvContact({}, {}, told); }},
    {"/userinfo/update/veh", "变更机动车联系方式", "首页“变更联系方式”",
     [](auto &told) { BindingManager::shared().changeVehContact({}, {}, told); }},
    {"/userinfo/link/drv", "驾驶证绑定单位", "“绑定单位申请”",
     [](auto &told) { UnitManager::shared().bindDriverUnit({}, told); }, "reloadbingunitdriver"},
    {"/userinfo/link/veh", "机动车绑定单位", "“绑定单位申请”",
     [](auto &told) { UnitManager::shared().bindCar({}, told); }, "reloadbingunitcar"},
    {"/userinfo/unlink/drv", "驾驶证解绑单位", "“绑定单位申请”",
     [](auto &told) { UnitManager::shared().end({.dabh = "1"}, told); }, "reloadbingunitdriver"},
    {"/userinfo/unlink", "机动车解绑单位", "“绑定单位申请”",
     [](auto &told) { UnitManager::shared().end({.hphm = "苏A12345"}, told); }, "reloadbingunitcar"},
    {"/surveil/wcbjk", "违法处理", "违法列表",
     [](auto &told) { IllegalManager::shared().generateIllegalsOrderVerifyCode({}, {}, {}, told); }, "reloadMyIllega"},
    {"/viopay/prePay", "罚款缴纳订单", "处罚凭证", [](auto &told) { FineManager::shared().pay("01", "苏A", told); }},
    {"/surveil/continuepay", "罚款缴纳订单", "处罚凭证",
     [](auto &told) { FineManager::shared().continuePayment("1", told); }},
    {"/drvfee/pay", "考试费订单", "“考试费缴纳”", [](auto &told) { ExamFeeManager::shared().pay({}, {}, told); },
     "kReloadExamCostList"},
    {"/drvfee/pay", "考试费订单", "“考试费缴纳”",
     [](auto &told) { ExamFeeManager::shared().continuePayment({}, told); }, "kReloadExamCostList"},
    {"/appvehxh/validConfirmHphm", "自编选号", "首页“预选号牌”",
     [](auto &told) { ChooseCarNumManager::shared().confirmChooseSelfNum({}, "A12345", told); }},
    {"/appvehxh/confirmRandHphm", "确认选号", "首页“预选号牌”",
     [](auto &told) { ChooseCarNumManager::shared().lockNewRandomNum({}, "A12345", told); }},
    {"/vehNsyy/saveReservationInfo", "检验预约", "“检验预约”的“预约结果”",
     [](auto &told) { BhCarManager::shared().carCheckoutSubmit({}, "1234", told); }, "CljyChangeNotification"},
    {"/vehNsyy/cancelReservation", "取消检验预约", "“检验预约”的“预约结果”",
     [](auto &told) { BhCarManager::shared().carCheckoutCancel("1", "1234", {}, told); }, "CljyChangeNotification"},
    {"/cms/saveFeedBack", "意见反馈", "“意见反馈”",
     [](auto &told) { FeedbackManager::shared().submitFeedback({}, {}, told); }, "reloadFeedback"},
    {"/useraddress/saveaddress", "保存邮寄地址", "“邮寄地址”",
     [](auto &told) { DeliveryManager::shared().save({}, {}, told); }, addressesChanged.text},
    {"/useraddress/deladdress", "删除邮寄地址", "“邮寄地址”",
     [](auto &told) { DeliveryManager::shared().remove({}, "1", {}, told); }, addressesChanged.text},
    {"/profile/profileSave", "上传头像", "重新登录后的“我的个人中心”",
     [](auto &told) { UserInfoCenterManager::shared().changePhoto(QImage(9, 9, QImage::Format_RGB32), told); }},
    {"/userinfo/update/userdetail", "修改我的信息", "“我的信息”",
     [](auto &told) { UserInfoCenterManager::shared().changeUserInfo({}, told); }},
    {"/userinfo/update/userphone", "修改手机号码", "“我的信息”",
     [](auto &told) { UserInfoCenterManager::shared().updateUserPhone("13812345678", "1", told); }},
    {"/user/enableUser", "启用账户", "登录页面",
     [](auto &told) { UserInfoCenterManager::shared().enableSuspendedAccount("1", told); }},
    {"/user/checkcodesave", "注册账户", "登录页面",
     [](auto &told) { LoginRegisterManager::shared().registerThreeByUser({}, told); }},
    {"/userinfo/modifySjhmAndRegister", "注册账户", "登录页面",
     [](auto &told) { IdentityManager::shared().modifyPhoneNum("13800138000", "1", told); }},
    {"/user/findpasssave", "重置密码", "登录页面",
     [](auto &told) { LoginRegisterManager::shared().findPwdThirdStep({}, told); }},
    {"/userinfo/update/passwd", "修改密码", "登录页面",
     [](auto &told) { LoginRegisterManager::shared().changePwd({}, told); }},
    {"/userinfo/pauseself", "暂停账户", "登录页面",
     [](auto &told) { DeleteUserManager::shared().zantingUser("1", told); }},
    {"/userinfo/deleteself", "删除账户", "登录页面",
     [](auto &told) { DeleteUserManager::shared().deleteUser("1", told); }},
    {"/hz/saveQmhz", "期满换证", "个人中心“网办进度”", renewLicence, {}, "2"},
    {"/yq/saveYqsy", "延期审验", "个人中心“网办进度”", extendLicence, {}, "2"},
    {"/userinfo/saveTjzp", "提交驾驶证照片", "“我的驾驶证”的“上传照片”",
     [](auto &told) { LicenceManager::shared().savePhoto(photo(), told); }},
};

} // namespace

struct Submissions : ScreenTest
{
    const std::shared_ptr<int> listener = std::make_shared<int>();

    /// What somebody hears who stays, or goes back meanwhile; and whether what shows it is loaded again.
    void expectTold(const Submitted &submitted, bool goesBack, const QString &outcome, bool isLoadedAgain,
                    bool isUnknown = false)
    {
        SCOPED_TRACE(qPrintable(submitted.path + "：" + outcome));
        int loads = 0;
        NotificationCenter::shared().observe(listener, submitted.reloads, [&](auto &) { ++loads; });
        const auto form = make<BaseViewController>();
        open(form);
        submitted.submit({*form});
        if (goesBack)
            stack().pop(false);
        const QString told = goesBack || isUnknown ? submitted.deed + "：" + outcome : outcome;
        EXPECT_TRUE(person.waitUntil([&] { return person.reads(told); }, 3));
        EXPECT_TRUE(submitted.reloads.isEmpty() || !isLoadedAgain || loads > 0);
        if (isUnknown)
            person.tap("确定");
        NotificationCenter::shared().remove(listener, submitted.reloads);
        stack().popToRoot(false);
    }
};

TEST_F(Submissions, AreToldWhereverTheUserIs)
{
    for (const Submitted &submitted : submissions) {
        enter();
        platform->refuse(submitted.path);
        for (const bool goesBack : {false, true})
            expectTold(submitted, goesBack, "系统繁忙，请稍后再试", false);

        platform->answerWith(submitted.path, submitted.success);
        platform->cutOff(submitted.path);
        for (const bool goesBack : {false, true})
            expectTold(submitted, goesBack, "网络请求失败，可能已经办理成功，请先到" + submitted.whereToLook + "核实",
                       true, true);

        platform->allow(submitted.path);
        platform->answerWith(submitted.path, submitted.success);
        expectTold(submitted, true, "已提交，请查看结果", true);
        platform->allow(submitted.path);
    }
}
