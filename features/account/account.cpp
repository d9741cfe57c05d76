#include "features/account/account.h"

#include "features/account/ChangePhoneController.h"
#include "features/account/UserViewController.h"
#include "platform/PhotoPicker.h"
#include "ui/Alert.h"
#include "ui/Toast.h"

std::shared_ptr<ViewController> makeUserViewController()
{
    return make<UserViewController>();
}

void openScanner(BaseViewController &)
{
    if (hasCamera())
        notBuiltYet("QRCodeScanningViewController");
    else
        showAlert({.title = "温馨提示", .text = "请在《设置》中允许《畅途58858》使用相机"});
}

void changePhone(BaseViewController &from, std::function<void(const QString &)> changed)
{
    from.open(make<ChangePhoneController>(std::move(changed)));
}
