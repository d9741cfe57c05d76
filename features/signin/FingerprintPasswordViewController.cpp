#include "features/signin/FingerprintPasswordViewController.h"

#include "features/signin/StoredUser.h"
#include "platform/Button.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "ui/Alert.h"

void FingerprintPasswordViewController::viewDidLoad()
{
    const QRectF room = view()->bounds();
    const qreal middle = room.width() / 2;
    add<ImageView>(room, Image::named("shmm"));
    view()->addSubview(userPortrait({middle - 35, 45, 70, 70}));
    view()->addSubview(userNumber({0, 125, room.width(), 30}));

    const auto finger = add<Button>(QRectF(middle - 40, room.height() / 2 - 80, 80, 80));
    finger->setImage(Image::named("fingerprint"));
    finger->onTap([this] { openPrompt(); });
    const auto hint = add<Label>(QRectF(50, room.height() / 2, room.width() - 100, 40), "点击进行指纹解锁");
    hint->setFont(systemFont(15));
    hint->setTextColor(Qt::white);
    hint->setAlignment(Qt::AlignHCenter);

    const auto other = add<Button>(QRectF(middle - 75, room.height() - 60, 150, 40), otherWay_.title, otherWay_.action);
    other->setFont(systemFont(14));
}

void FingerprintPasswordViewController::openPrompt()
{
    Fingerprint::ask("通过Home键验证已有手机指纹", whileOpen([this](FingerprintOutcome outcome) { handle(outcome); }));
}

void FingerprintPasswordViewController::handle(FingerprintOutcome outcome)
{
    switch (outcome) {
    case FingerprintOutcome::Accepted:
        return accepted_();
    case FingerprintOutcome::NotRecognised:
        return openPrompt();
    case FingerprintOutcome::LockedOut:
        return showAlert(
            {.title = "验证失败次数过多", .text = "Touch ID功能被锁定，下一次需要输入系统密码", .overLock = true});
    case FingerprintOutcome::NotAvailable:
        return showAlert({.title = {},
                          .text = "您尚未设置Touch ID，请在手机系统“设置>Touch ID与密码” 中添加指纹",
                          .overLock = true});
    case FingerprintOutcome::Cancelled:
    case FingerprintOutcome::OtherWayChosen:
        return; // this screen shows what else there is
    }
}
