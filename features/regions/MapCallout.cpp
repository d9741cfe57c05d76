#include "features/regions/MapCallout.h"

#include "platform/ImageView.h"
#include "platform/Label.h"
#include "ui/Colors.h"

namespace {

constexpr qreal widest = 200, side = 14, above = 8, tail = 8, arrow = 20;

Image half(const QString &name, const QMarginsF &edges)
{
    return Image(Image::named(name).pixels()).stretchable(edges);
}

} // namespace

MapCallout::MapCallout(const QString &title, const QString &subtitle, std::function<void()> action)
{
    qreal wide = 0, bottom = above;
    const auto write = [&](const QString &text, qreal fontSize, const QColor &color) {
        if (text.isEmpty())
            return;
        const auto label = add<Label>(QRectF(), text);
        label->setFont(systemFont(fontSize));
        label->setTextColor(color);
        label->setMaxLines(0);
        const QSizeF size = label->sizeThatFits({widest, 1e6});
        label->setFrame({side, bottom, size.width(), size.height()});
        wide = qMax(wide, size.width());
        bottom = label->bottom();
    };
    write(title, 15, darkBlackColor());
    write(subtitle, 13, midBlackColor());
    if (action) {
        add<ImageView>(QRectF(side + wide + 2, (above + bottom - arrow) / 2, arrow, arrow), Image::named("more_grey"));
        wide += arrow;
        onTap(std::move(action));
    }
    setFrame({0, 0, std::ceil(wide / 2) * 2 + 2 * side, std::ceil(bottom) + above + tail});
    setNeedsDisplay();
}

void MapCallout::draw(QPainter &painter)
{
    // The tail stands where the halves meet.
    static const Image left = half("icon_paopao_middle_left", {9, 9, 12, 18});
    static const Image right = half("icon_paopao_middle_right", {12, 9, 9, 18});
    const qreal middle = width() / 2;
    left.draw(painter, {0, 0, middle, height()});
    right.draw(painter, {middle, 0, middle, height()});
}
