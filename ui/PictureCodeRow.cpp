#include "ui/PictureCodeRow.h"

#include "platform/Window.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"
#include "ui/Toast.h"

class PictureCodeRow::CodePicture : public ImageView
{
public:
    explicit CodePicture(Fetch fetch) : fetch_(std::move(fetch))
    {
        setBackgroundColor(myMessageColor());
        setTouchable(true);
        onTap([this] { renew(); });
    }

    void renew()
    {
        // Only the latest code counts, in whatever order the pictures come.
        fetch_([this, weak = weak_from_this(), mine = ++asked_](const Reply<Picture> &reply) {
            const auto alive = weak.lock();
            if (!alive || mine != asked_)
                return;
            if (reply.ok())
                setImage(reply.data.image);
            else if (window())
                makeToast(*window(), reply.message);
        });
    }

    /// Easier to hit than it is large.
    bool containsPoint(const QPointF &point) const override { return bounds().adjusted(-5, -5, 10, 5).contains(point); }

protected:
    void movedToWindow() override
    {
        if (window() && asked_ == 0)
            renew();
    }

private:
    Fetch fetch_;
    int asked_ = 0;
};

PictureCodeRow::PictureCodeRow(Fetch fetch, const QString &placeholder, const QString &icon)
    : TitledRow(icon.isEmpty() ? "验证码" : ""), hasIcon_(!icon.isEmpty())
{
    if (hasIcon_)
        imageView()->setImage(Image::named(icon));

    field_ = contentView()->add<TextField>(QRectF(), placeholder);
    field_->setFont(systemFont(16));
    field_->setTextColor(midBlackColor());
    field_->setKeyboard(Keyboard::Ascii);
    field_->setReturnKey(ReturnKey::Done);
    field_->setClearButton(true);
    field_->setTypingLimit(4);
    picture_ = contentView()->add<CodePicture>(std::move(fetch));
}

void PictureCodeRow::renew()
{
    picture_->renew();
}

void PictureCodeRow::layoutSubviews()
{
    constexpr qreal above = 5, besideIcon = 50;
    const DesignScale scale = DesignScale::ofScreen();
    TitledRow::layoutSubviews();
    const qreal left = hasIcon_ ? besideIcon : roomBesideTitle().left();
    field_->setFrame({left, 0, scale.x(235) - left, height()});
    picture_->setFrame({scale.x(240), above, scale.x(70), height() - 2 * above});
}
