#include "features/account/account.h"

#include "platform/PhotoPicker.h"
#include "ui/Alert.h"
#include "ui/LaterScreen.h"

std::shared_ptr<ViewController> makeUserViewController()
{
    return make<LaterScreen>("我的");
}

void openScanner(BaseViewController &)
{
    if (hasCamera())
        notBuiltYet("QRCodeScanningViewController");
    else
        showAlert({.title = "温馨提示", .text = "请在《设置》中允许《畅途58858》使用相机"});
}

void changePhone(BaseViewController &, std::function<void(const QString &)> /*changed*/)
{
    notBuiltYet("ChangePhoneController");
}
