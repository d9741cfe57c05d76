#include "features/regions/PlaceRow.h"

#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/PhoneMenu.h"
#include "ui/Text.h"

static constexpr qreal phoneCaption = 42, distanceWidth = 95;

PlaceRow::PlaceRow()
{
    setSelectionStyle(SelectionStyle::None);
    name_ = addText(15);
    name_->setFont(systemFont(15, true));
    address_ = addText(14);
    hours_ = addText(14);
    business_ = addText(14);

    phones_ = underlinedButton({}, {});
    phones_->setMaxLines(0);
    phones_->setInsets({phoneCaption, 0, 0, 0});
    const auto caption = phones_->add<Label>(QRectF(0, 0, phoneCaption, 20), "电话：");
    caption->setFont(systemFont(14));
    caption->setTextColor(darkBlackColor());
    contentView()->addSubview(phones_);

    distance_ = contentView()->add<Button>();
    distance_->setFont(systemFont(12));
    distance_->setTitleColor(darkBlackColor());
    distance_->setAlignment(Qt::AlignRight);
}

std::shared_ptr<Label> PlaceRow::addText(qreal size)
{
    auto label = contentView()->add<Label>();
    label->setFont(systemFont(size));
    label->setTextColor(darkBlackColor());
    label->setMaxLines(0);
    return label;
}

void PlaceRow::tell(Label &label, const QString &caption, const QString &text)
{
    label.setText(caption + text);
    label.setHidden(!isValid(text));
}

void PlaceRow::config(const DirectoryModel &place, const QString &distance, std::function<void()> locate)
{
    name_->setText(filterValidStr(place.name));
    tell(*address_, "地址：", place.address);
    tell(*hours_, "工作时间：", place.workTime);
    tell(*business_, "业务范围：", place.service);
    phones_->setHidden(place.phoneArr.isEmpty());
    phones_->setTitle(place.phoneArr.join('\n'));
    phones_->onTap([numbers = place.phoneArr] { callOneOf(numbers); });
    distance_->setTitle(distance);
    distance_->setImage(place.position ? Image::named("zn_ico4") : Image());
    distance_->setEnabled(place.position.has_value());
    distance_->setTouchable(place.position.has_value()); // else a tap there is for the row
    distance_->onTap(std::move(locate));
    setNeedsLayout();
}

qreal PlaceRow::place(const QRectF &room, const std::function<void(View &, const QRectF &)> &put) const
{
    constexpr qreal gap = 8, above = 12;
    qreal top = above;
    for (View *part :
         std::initializer_list<View *>{name_.get(), address_.get(), phones_.get(), hours_.get(), business_.get()}) {
        if (part->isHidden())
            continue;
        const qreal width = room.width() - (part == name_.get() ? distanceWidth : 0);
        const QSizeF size = part->sizeThatFits({width, 1e6});
        QRectF frame(room.left(), top, width, size.height());
        if (part == phones_.get()) // whoever taps beside the numbers means the place
            frame.setWidth(qMin(size.width() + 1, width));
        put(*part, frame);
        top = frame.bottom() + gap;
    }
    return top - gap + above;
}

QSizeF PlaceRow::sizeThatFits(const QSizeF &available) const
{
    return {available.width(), place(textRoom(available), [](View &, const QRectF &) {})};
}

void PlaceRow::layoutSubviews()
{
    TableCell::layoutSubviews();
    place(textRoom(bounds().size()), [](View &part, const QRectF &frame) { part.setFrame(frame); });
    distance_->setFrame({width() - margin - distanceWidth, 2, distanceWidth, 40});
}
