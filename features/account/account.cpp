#include "features/account/account.h"

#include "features/account/ChangePhoneController.h"
#include "features/account/QRCodeScanningViewController.h"
#include "features/account/UserViewController.h"
#include "platform/CameraView.h"
#include "ui/Alert.h"

std::shared_ptr<ViewController> makeUserViewController()
{
    return make<UserViewController>();
}

void openScanner(BaseViewController &from)
{
    if (hasCamera())
        from.open(make<QRCodeScanningViewController>());
    else
        showAlert({.title = "温馨提示", .text = "请在《设置》中允许《畅途58858》使用相机"});
}

void changePhone(BaseViewController &from, std::function<void(const QString &)> changed)
{
    from.open(make<ChangePhoneController>(std::move(changed)));
}
