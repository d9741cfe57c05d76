#include "features/signin/ChangeGesturePwdController.h"

#include "core/RememberMe.h"
#include "features/signin/GesturePasswordController.h"
#include "features/signin/StoredUser.h"
#include "platform/Button.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/NavigationController.h"
#include "platform/Screen.h"
#include "platform/TextField.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"
#include "ui/Text.h"

ChangeGesturePwdController::ChangeGesturePwdController(std::function<void()> confirmed)
    : confirmed_(std::move(confirmed))
{
    setTitle("手势密码修改");
}

void ChangeGesturePwdController::viewDidLoad()
{
    const DesignScale scale = DesignScale::ofScreen();
    add<ImageView>(Screen::main().points(), Image::named("shmm"));
    view()->addSubview(userPortrait(scale.rect(125, 20, 70, 70)));
    view()->addSubview(userNumber(scale.rect(0, 90, 320, 44)));
    addPasswordField(scale.rect(10, 144, 300, 44));
    const auto loginButton = add<Button>(scale.rect(10, 198, 300, 44), "下一步", [this] { loginMe(); });
    loginButton->setBackgroundColor(qiroRedColor());
    loginButton->setCornerRadius(5);
}

void ChangeGesturePwdController::addPasswordField(const QRectF &frame)
{
    const auto padlock = make<ImageView>(QRectF(0, 0, frame.height(), frame.height()), Image::named("login_password"));
    padlock->setContentMode(ContentMode::Center);
    pwdField_ = add<TextField>(frame, "请输入登录密码");
    pwdField_->setBackgroundColor(Qt::white);
    pwdField_->setCornerRadius(5);
    pwdField_->setSecure(true);
    pwdField_->setKeyboard(Keyboard::Ascii);
    pwdField_->setClearButton(true);
    pwdField_->setReturnKey(ReturnKey::Done);
    pwdField_->setLeftView(padlock);
}

void ChangeGesturePwdController::viewDidDisappear(bool)
{
    endEditing();
}

void ChangeGesturePwdController::loginMe()
{
    const QString typed = pwdField_->text();
    if (!isValid(typed))
        return makeToast("请输入登录密码");
    if (typed != RememberMe::keyChainByKey("qiropassword"))
        return makeToast("密码错误");
    if (!confirmed_)
        return drawNewPattern();
    confirmed_();
    navigationController()->pop();
}

void ChangeGesturePwdController::drawNewPattern()
{
    const auto screen = make<GesturePasswordController>([this] {
        navigationController()->pop(false);
        navigationController()->pop();
    });
    navigationController()->push(screen, false);
}
