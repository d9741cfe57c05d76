#include "platform/TableCell.h"

#include <QPainter>
#include <QQuickItem>
#include <QQuickWindow>

namespace {

/// Apart: picture from text, text from detail, and a detail below from its text.
constexpr qreal besideImage = 15, besideText = 10, belowText = 2;
/// Above and below texts in a row that is as high as they need.
constexpr qreal aroundText = 11;

class AccessorySign : public View
{
public:
    explicit AccessorySign(Accessory kind) : View({0, 0, kind == Accessory::Checkmark ? 14.0 : 8.0, 13}), kind_(kind)
    {
        setTouchable(false);
        setNeedsDisplay();
    }

protected:
    void draw(QPainter &painter) override
    {
        const bool check = kind_ == Accessory::Checkmark;
        painter.setPen(QPen(check ? QColor(0x00, 0x7a, 0xff) : QColor(0xc7, 0xc7, 0xcc), 2, Qt::SolidLine,
                            Qt::SquareCap, Qt::MiterJoin));
        painter.drawPolyline(check ? QPolygonF({{1.5, 7}, {5, 10.5}, {12.5, 2}})
                                   : QPolygonF({{1.5, 1.5}, {6.5, 6.5}, {1.5, 11.5}}));
    }

private:
    Accessory kind_;
};

/// Tells its row when a picture comes late, from the web perhaps.
class RowPicture : public ImageView
{
public:
    explicit RowPicture(View &row) : row_(row) {}

protected:
    void imageChanged() override { row_.setNeedsLayout(); }

private:
    View &row_;
};

template<class T>
const std::shared_ptr<T> &shownIn(View &content, std::shared_ptr<T> &part,
                                  const std::function<std::shared_ptr<T>()> &create)
{
    if (!part)
        part = create();
    // A reused row may have been emptied.
    if (!part->superview())
        content.addSubview(part);
    return part;
}

std::shared_ptr<Label> cellLabel(qreal size, const QColor &color)
{
    auto label = make<Label>();
    label->setFont(systemFont(size));
    label->setTextColor(color);
    return label;
}

} // namespace

TableCell::TableCell(CellStyle style) : style_(style), content_(add<View>())
{
    setBackgroundColor(Qt::white);
}

// Whoever asks for a part is about to change it: the room for the others changes with it.

const std::shared_ptr<Label> &TableCell::textLabel()
{
    setNeedsLayout();
    return shownIn<Label>(*content_, text_, [] { return cellLabel(17, Qt::black); });
}

const std::shared_ptr<Label> &TableCell::detailLabel()
{
    setNeedsLayout();
    return shownIn<Label>(*content_, detail_, [this] {
        const bool below = style_ == CellStyle::Subtitle;
        return cellLabel(below ? 12 : 17, below ? QColor(Qt::black) : QColor(0x8e, 0x8e, 0x93));
    });
}

const std::shared_ptr<ImageView> &TableCell::imageView()
{
    setNeedsLayout();
    return shownIn<ImageView>(*content_, image_, [this] { return make<RowPicture>(*this); });
}

void TableCell::setAccessory(Accessory accessory)
{
    if (kind_ == accessory && (accessory_ || accessory == Accessory::None))
        return;
    setAccessoryView(accessory == Accessory::None ? nullptr : make<AccessorySign>(accessory));
    kind_ = accessory;
}

void TableCell::setAccessoryView(std::shared_ptr<View> view)
{
    if (accessory_ && accessory_ != view)
        accessory_->removeFromSuperview();
    kind_ = Accessory::None;
    accessory_ = std::move(view);
    if (accessory_)
        addSubview(accessory_);
    setNeedsLayout();
}

void TableCell::setSeparatorInset(qreal left)
{
    separatorInset_ = left;
}

void TableCell::setSeparatorHidden(bool hidden)
{
    separatorHidden_ = hidden;
}

qreal TableCell::hairline() const
{
    const QQuickWindow *window = item()->window();
    return 1 / (window ? window->effectiveDevicePixelRatio() : 1);
}

void TableCell::setLines(std::optional<Line> above, std::optional<Line> below)
{
    if (below && separatorInset_)
        below->left = *separatorInset_;
    if (separatorHidden_)
        below.reset();
    setLine(above_, above);
    setLine(below_, below);
}

void TableCell::setLine(std::shared_ptr<View> &view, const std::optional<Line> &line)
{
    if (!line) {
        if (view)
            view->setHidden(true);
        return;
    }
    if (!view) {
        view = make<View>();
        view->setTouchable(false);
    }
    if (!view->superview())
        addSubview(view);
    view->setHidden(false);
    view->setBackgroundColor(line->color);
    view->setFrame({line->left, &view == &above_ ? 0 : height() - hairline(), width() - line->left, hairline()});
}

qreal TableCell::contentRight(qreal rowWidth) const
{
    constexpr qreal gap = 8;
    return accessory_ ? rowWidth - margin - accessory_->width() - gap : rowWidth;
}

QSizeF TableCell::imageSize(qreal rowHeight) const
{
    const QSizeF size = image_ ? image_->image().size() : QSizeF(0, 0);
    return size.height() > rowHeight ? size * (rowHeight / size.height()) : size;
}

void TableCell::layoutSubviews()
{
    if (accessory_)
        accessory_->setCenter({width() - margin - accessory_->width() / 2, height() / 2});
    content_->setFrame({0, 0, contentRight(width()), height()});
    if (below_)
        below_->setFrame({below_->left(), height() - hairline(), width() - below_->left(), hairline()});
    if (image_) {
        const QSizeF size = imageSize(height());
        image_->setFrame({{margin, (height() - size.height()) / 2}, size});
    }
    placeTexts();
}

QRectF TableCell::textRoom(const QSizeF &row) const
{
    const qreal image = imageSize(row.height()).width();
    const qreal left = margin + (image > 0 ? image + besideImage : 0);
    const qreal right = contentRight(row.width()) - (accessory_ ? 0 : margin);
    return {left, 0, qMax(0.0, right - left), row.height()};
}

TableCell::Texts TableCell::measure(const QSizeF &room) const
{
    const auto fit = [](const auto &label, const QSizeF &size) {
        return label ? label->sizeThatFits(size) : QSizeF(0, 0);
    };
    if (!detail_ || style_ == CellStyle::Subtitle)
        return {fit(text_, room), fit(detail_, room)};
    // A long text leaves the detail a quarter of the room, if it needs as much.
    const qreal needed = fit(detail_, room).width();
    const qreal kept = needed > 0 ? qMin(needed + 1, room.width() / 4) + besideText : 0;
    const QSizeF text = fit(text_, {room.width() - kept, room.height()});
    const qreal taken = text.width() > 0 ? qMin(text.width() + 1, room.width() - kept) : 0;
    const qreal rest = qMax(0.0, room.width() - taken - (taken > 0 ? besideText : 0));
    return {{taken, text.height()}, {rest, detail_->sizeThatFits({rest, room.height()}).height()}};
}

QSizeF TableCell::sizeThatFits(const QSizeF &available) const
{
    const auto [text, detail] = measure(textRoom(available).size());
    const bool stacked = style_ == CellStyle::Subtitle && detail_;
    const qreal high = stacked ? text.height() + belowText + detail.height() : qMax(text.height(), detail.height());
    return {available.width(), high + 2 * aroundText};
}

void TableCell::placeTexts()
{
    const QRectF room = textRoom(bounds().size());
    if (!detail_) {
        if (text_)
            text_->setFrame(room);
        return;
    }
    const auto [text, detail] = measure(room.size());
    if (style_ == CellStyle::Subtitle) {
        const qreal top = (height() - text.height() - detail.height() - belowText) / 2;
        if (text_)
            text_->setFrame({room.left(), top, room.width(), text.height()});
        detail_->setFrame({room.left(), top + text.height() + belowText, room.width(), detail.height()});
        return;
    }
    if (text_)
        text_->setFrame({room.left(), 0, text.width(), height()});
    detail_->setAlignment(Qt::AlignRight);
    detail_->setFrame({room.right() - detail.width(), 0, detail.width(), height()});
}
