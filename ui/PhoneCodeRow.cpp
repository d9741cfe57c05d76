#include "ui/PhoneCodeRow.h"

#include "core/RememberMe.h"
#include "ui/Colors.h"
#include "ui/CommonManager.h"
#include "ui/DesignScale.h"

QString accountPhone()
{
    return RememberMe::getObjectFromRememberMeByKey("qiroPhone").toString();
}

PhoneCodeRow::PhoneCodeRow(const QString &placeholder, bool strict) : TitledRow("验证码")
{
    code_ = contentView()->add<IdentifyingCodeView>(QRectF(0, 0, 220, 44), placeholder);
    field()->setFont(systemFont(16));
    field()->setTextColor(midBlackColor());
    if (!strict)
        field()->onEdit({});
    field()->setTypingLimit(6);
    button()->setFont(systemFont(13));
}

void PhoneCodeRow::sendFor(BaseViewController &screen, const QString &functionId, const QString &fzjg,
                           const QString &type)
{
    button()->onTap([=, &screen, button = button().get()] {
        const QString phone = accountPhone();
        button->send(screen, [=](const Answer<Nothing> &answer) {
            CommonManager::shared().phoneCode(phone, functionId, answer, fzjg, type);
        });
    });
}

void PhoneCodeRow::layoutSubviews()
{
    constexpr qreal above = 10, gap = 5;
    TitledRow::layoutSubviews();
    const qreal wide = DesignScale::ofScreen().x(70);
    code_->setFrame(roomBesideTitle().adjusted(0, 0, gap, 0));
    field()->setFrame({0, 0, code_->width() - wide - gap, height()});
    button()->setFrame({code_->width() - wide, above, wide, height() - 2 * above});
}
