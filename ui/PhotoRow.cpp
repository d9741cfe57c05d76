#include "ui/PhotoRow.h"

#include "platform/Button.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"
#include "ui/Images.h"
#include "ui/UIPresentModalViewController.h"
#include "ui/XHImageViewer.h"

namespace {

constexpr qreal titleHeight = 44, gap = 10;

} // namespace

PhotoRow::PhotoRow(PhotoTexts texts)
    : texts_(std::move(texts)), picture_(contentView()->add<ImageView>()),
      title_(contentView()->add<Label>(QRectF(), texts_.title)), hint_(contentView()->add<Label>(QRectF(), texts_.hint))
{
    setSelectionStyle(SelectionStyle::None);
    title_->setFont(systemFont(15));
    title_->setTextColor(darkBlackColor());
    hint_->setFont(systemFont(12));
    hint_->setTextColor(qiroGrayColor());
    hint_->setMaxLines(0);
    picture_->setBackgroundColor(qiroLightGrayColor());
    picture_->setContentMode(ContentMode::AspectFit);
    picture_->setTouchable(true);
    picture_->onTap([this] { tap(); });
    if (!texts_.help.isEmpty()) {
        const auto help = contentView()->add<Button>(QRectF(0, 0, titleHeight, titleHeight), "", [this] {
            showWithContentView(make<ImageView>(Image::named(texts_.help)));
        });
        help->setImage(Image::named("register_help"));
        help_ = help;
    }
    setPhoto({});
}

void PhotoRow::setPhoto(const QImage &photo)
{
    constexpr int width = 720, kilobytes = 1024;
    photo_ = photo;
    upload_ = compressImage(photo, width, kilobytes);
    picture_->setImage(hasPhoto() ? Image(photo) : Image::named(texts_.small ? "gallery" : "yq_camera_01"));
}

void PhotoRow::tap()
{
    const auto keep = [weak = weak_from_this(), this](const QImage &photo) {
        if (weak.lock())
            setPhoto(photo);
    };
    const auto remove = [keep] { keep({}); };
    if (hasPhoto())
        showPictures({{.source = picture_, .url = {}}}, 0, texts_.isFixed ? std::function<void()>() : remove);
    else
        choosePhoto(texts_.choice, keep);
}

QSizeF PhotoRow::pictureSize(qreal rowWidth) const
{
    constexpr qreal small = 50, fixed = 100;
    if (texts_.isFixed)
        return QSizeF(photo_.size()).scaled(rowWidth - 2 * margin, fixed, Qt::KeepAspectRatio);
    return texts_.small ? QSizeF(small, small) : QSizeF(rowWidth - 2 * margin, DesignScale::ofScreen().y(168));
}

QSizeF PhotoRow::sizeThatFits(const QSizeF &available) const
{
    const qreal hint =
        texts_.hint.isEmpty() ? 0 : hint_->sizeThatFits({available.width() - 2 * margin, 1e6}).height() + gap;
    const qreal top = texts_.small ? gap : titleHeight;
    return {available.width(), top + pictureSize(available.width()).height() + hint + margin};
}

void PhotoRow::layoutSubviews()
{
    TableCell::layoutSubviews();
    const qreal wide = width() - 2 * margin;
    title_->setFrame({margin, 0, wide - titleHeight, titleHeight});
    if (help_)
        help_->setLeft(width() - titleHeight);
    picture_->setFrame({{margin, texts_.small ? gap : titleHeight}, pictureSize(width())});
    hint_->setFrame({margin, picture_->bottom() + gap, wide, qMax(0.0, height() - picture_->bottom() - gap - margin)});
}
