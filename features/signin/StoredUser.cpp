#include "features/signin/StoredUser.h"

#include "core/RememberMe.h"
#include "features/signin/signin.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "ui/Colors.h"
#include "ui/Text.h"

static QString storedUser()
{
    return RememberMe::keyChainByKey("qiroUserid");
}

std::shared_ptr<View> userPortrait(const QRectF &frame)
{
    return userPortrait(frame, storedUser());
}

std::shared_ptr<View> userPortrait(const QRectF &frame, const QString &user)
{
    constexpr qreal ring = 3;
    auto circle = make<View>(frame);
    circle->setBackgroundColor(Qt::white);
    circle->setCornerRadius(frame.width() / 2);
    circle->setBorder(ring, qiroBlueColor());

    const Image own = Image::fromData(RememberMe::readData("qiroUserPhoto" + user).value_or(QByteArray()));
    const auto picture = circle->add<ImageView>(circle->bounds().adjusted(ring, ring, -ring, -ring),
                                                own.isNull() ? Image::named("head_user") : own);
    picture->setContentMode(ContentMode::AspectFill);
    picture->setCornerRadius(picture->width() / 2);
    picture->setClipsToBounds(true);
    return circle;
}

std::shared_ptr<Label> userNumber(const QRectF &frame)
{
    auto label = make<Label>(frame, hideSFZMSubString(storedUser()));
    label->setTextColor(Qt::white);
    label->setAlignment(Qt::AlignHCenter);
    return label;
}
