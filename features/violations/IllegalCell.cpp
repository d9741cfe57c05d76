#include "features/violations/IllegalCell.h"

#include "features/violations/ViolationLines.h"

namespace {

QString stampOf(const IllegalManagerModel &illegal)
{
    if (illegal.clbj == u"0")
        return "weifa_05";
    if (illegal.clbj == u"1")
        return integerValue(illegal.jkbj) == 0 ? "weifa_03" : "weifa_04";
    return {};
}

} // namespace

void StampedRow::setStamp(const QString &name)
{
    stamp_->setImage(name.isEmpty() ? Image() : Image::named(name));
    setNeedsLayout();
}

void StampedRow::layoutSubviews()
{
    LinesRow::layoutSubviews();
    const QSizeF size = stamp_->image().size();
    stamp_->setFrame({{width() - size.width(), 0}, size});
}

IllegalCell::IllegalCell() : round_(imageView()), camera_(make<ImageView>(Image::named("camera")))
{
    round_->setImage(Image::named("round"));
    round_->setScale(0.6);
    setSelectionStyle(SelectionStyle::None);
}

void IllegalCell::setIllegal(const IllegalManagerModel &illegal)
{
    setLines(violationLines(illegal));
    setStamp(stampOf(illegal));
    setAccessoryView(illegal.isCamera ? camera_ : nullptr);
    setSelectionStyle(illegal.isCamera ? SelectionStyle::Gray : SelectionStyle::None);
}

void IllegalCell::layoutSubviews()
{
    StampedRow::layoutSubviews();
    constexpr qreal firstLine = 18;
    round_->setCenter({round_->center().x(), firstLine});
}
