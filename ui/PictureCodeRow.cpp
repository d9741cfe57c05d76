#include "ui/PictureCodeRow.h"

#include "ui/Colors.h"
#include "ui/DesignScale.h"

namespace {
constexpr qreal besideIcon = 50;
}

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
            if (const auto alive = weak.lock(); alive && mine == asked_ && reply.ok())
                setImage(reply.data.image);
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
    : fieldLeft_(icon.isEmpty() ? DesignScale::ofScreen().x(90) : besideIcon)
{
    setSelectionStyle(SelectionStyle::None);
    if (icon.isEmpty()) {
        textLabel()->setText("验证码");
        textLabel()->setFont(systemFont(15));
        textLabel()->setTextColor(darkBlackColor());
    } else {
        imageView()->setImage(Image::named(icon));
    }

    field_ = contentView()->add<TextField>(QRectF(), placeholder);
    field_->setFont(systemFont(16));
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
    constexpr qreal above = 5;
    const DesignScale scale = DesignScale::ofScreen();
    TableCell::layoutSubviews();
    field_->setFrame({fieldLeft_, 0, scale.x(235) - fieldLeft_, height()});
    picture_->setFrame({scale.x(240), above, scale.x(70), height() - 2 * above});
}
