#include "features/regions/DirectoryTableViewCell.h"

#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/Text.h"

namespace {

constexpr qreal edge = 15, gap = 10, lineHeight = 20, besideName = 120, besidePhones = 170;

QString businesses(const DirectoryModel &office)
{
    return "业务范围：" + office.service;
}

QString address(const DirectoryModel &office)
{
    return "地址：" + office.address;
}

qreal heightOf(const QString &text, const QFont &font, qreal width)
{
    return qMax(lineHeight, textSize(text, font, width).height());
}

qreal phonesHeight(const DirectoryModel &office, qreal width)
{
    return heightOf(office.phoneArr.join('\n'), systemFont(14), width - besidePhones);
}

} // namespace

DirectoryTableViewCell::DirectoryTableViewCell()
{
    setSelectionStyle(SelectionStyle::None);
    const auto label = [this](qreal size, const QString &text = {}) {
        const auto made = contentView()->add<Label>(QRectF(), text);
        made->setFont(systemFont(size));
        made->setTextColor(darkBlackColor());
        return made;
    };
    nameLabel_ = label(15);
    nameLabel_->setFont(systemFont(15, true));
    phoneLabel_ = label(14);
    ywfwLabel_ = label(14);
    addressLabel_ = label(14);
    distanceLabel_ = label(12);
    ywfwLabel_->setMaxLines(0);
    addressLabel_->setMaxLines(0);

    phoneButton_ = underlinedButton({}, {});
    contentView()->addSubview(phoneButton_);
    phoneButton_->setMaxLines(0);
    phoneButton_->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    locationImage_ = contentView()->add<ImageView>(Image::named("zn_ico4"));
    arrowView_ = contentView()->add<ImageView>(Image::named("zhankai"));
    for (auto *line : {&lineView1_, &lineView2_}) {
        *line = contentView()->add<View>();
        (*line)->setBackgroundColor(lineColor());
    }
    hiddenButton_ = contentView()->add<Button>();
}

void DirectoryTableViewCell::config(const DirectoryModel &office)
{
    office_ = office;
    nameLabel_->setText(office.name);
    nameLabel_->setMaxLines(office.isExpanded ? 0 : 1);
    phoneLabel_->setText(captionOfPhones(office));
    phoneButton_->setTitle(office.phoneArr.join('\n'));
    phoneButton_->setHidden(office.phoneArr.isEmpty());
    ywfwLabel_->setText(businesses(office));
    addressLabel_->setText(address(office));
    const bool hasDistance = isValid(office.distince);
    distanceLabel_->setText(hasDistance ? office.distince + "km" : "未知");
    locationImage_->setAlpha(hasDistance ? 1 : 0.4);
    for (const std::shared_ptr<View> &view :
         std::vector<std::shared_ptr<View>>{ywfwLabel_, addressLabel_, arrowView_, lineView1_})
        view->setHidden(!office.isExpanded);
    lineView2_->setHidden(office.isExpanded);
    setNeedsLayout();
}

qreal DirectoryTableViewCell::heightWithModel(const DirectoryModel &office, qreal width)
{
    if (!office.isExpanded)
        return phonesHeight(office, width) + 2 * lineHeight;
    return heightOf(office.name, systemFont(15, true), width - besideName) + phonesHeight(office, width) +
           heightOf(businesses(office), systemFont(14), width - 2 * edge) +
           heightOf(address(office), systemFont(14), width - 2 * edge) + 5 * gap;
}

void DirectoryTableViewCell::layoutSubviews()
{
    TableCell::layoutSubviews();
    office_.isExpanded ? layOutExpanded() : layOutCollapsed();
    phoneButton_->setFrame({phoneLabel_->right(), phoneLabel_->top(),
                            phoneButton_->sizeThatFits({width() - besidePhones, 1e6}).width() + 1,
                            phonesHeight(office_, width())});
    if (phoneButton_->isHidden())
        phoneLabel_->setWidth(phoneLabel_->sizeThatFits({width(), lineHeight}).width());
}

void DirectoryTableViewCell::layOutCollapsed()
{
    nameLabel_->setFrame({edge, gap, width() - besideName, lineHeight});
    phoneLabel_->setFrame({edge, nameLabel_->bottom() + gap / 2, 45, lineHeight});
    const qreal line = width() - 100;
    lineView2_->setFrame({line, gap, 0.5, height() - 2 * gap});
    locationImage_->setFrame({line + 8, (height() - edge) / 2, edge, edge});
    distanceLabel_->setFrame({line + 28, (height() - lineHeight) / 2, 70, lineHeight});
    hiddenButton_->setFrame({line, 0, 100, height()});
}

void DirectoryTableViewCell::layOutExpanded()
{
    const qreal name = heightOf(office_.name, nameLabel_->font(), width() - besideName);
    nameLabel_->setFrame({edge, gap, width() - besideName, name});
    lineView1_->setFrame({edge, nameLabel_->bottom() + gap / 2, width() - 2 * edge, 0.5});
    arrowView_->setFrame({width() - 30, nameLabel_->bottom() + gap, 16, 16});
    phoneLabel_->setFrame({edge, nameLabel_->bottom() + gap, 45, lineHeight});
    qreal top = phoneLabel_->top() + phonesHeight(office_, width()) + gap;
    for (const auto &label : {ywfwLabel_, addressLabel_}) {
        label->setFrame({edge, top, width() - 2 * edge, heightOf(label->text(), label->font(), width() - 2 * edge)});
        top = label->bottom() + gap;
    }
    locationImage_->setFrame({width() - 92, 13, edge, edge});
    distanceLabel_->setFrame({width() - 72, gap, 70, lineHeight});
    hiddenButton_->setFrame({width() - 100, 0, 100, 40});
}
