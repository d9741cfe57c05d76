#include "platform/TableCell.h"

#include <QPainter>
#include <QQuickItem>
#include <QQuickWindow>

namespace {

constexpr qreal margin = 15;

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
    return shownIn<ImageView>(*content_, image_, [] { return make<ImageView>(); });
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

void TableCell::layoutSubviews()
{
    qreal room = width();
    if (accessory_) {
        accessory_->setCenter({width() - margin - accessory_->width() / 2, height() / 2});
        room = accessory_->left() - 8;
    }
    content_->setFrame({0, 0, room, height()});
    if (below_)
        below_->setFrame({below_->left(), height() - hairline(), width() - below_->left(), hairline()});
    qreal left = margin;
    if (image_) {
        const QSizeF size = image_->image().size();
        const qreal scale = size.height() > height() ? height() / size.height() : 1;
        image_->setFrame({margin, (height() - size.height() * scale) / 2, size.width() * scale, size.height() * scale});
        if (!size.isEmpty())
            left = image_->right() + margin;
    }
    placeTexts(left);
}

void TableCell::placeTexts(qreal left)
{
    const qreal right = content_->width() - (accessory_ ? 0 : margin);
    const QSizeF room(qMax(0.0, right - left), height());
    if (!detail_) {
        if (text_)
            text_->setFrame({QPointF(left, 0), room});
        return;
    }
    const QSizeF text = text_ ? text_->sizeThatFits(room) : QSizeF(0, 0);
    const QSizeF detail = detail_->sizeThatFits(room);
    if (style_ == CellStyle::Subtitle) {
        const qreal top = (height() - text.height() - detail.height() - 2) / 2;
        if (text_)
            text_->setFrame({left, top, room.width(), text.height()});
        detail_->setFrame({left, top + text.height() + 2, room.width(), detail.height()});
        return;
    }
    const qreal taken = text_ ? qMin(text.width() + 1, room.width()) : 0;
    if (text_)
        text_->setFrame({left, 0, taken, height()});
    const qreal start = left + taken + (taken > 0 ? 10 : 0);
    detail_->setAlignment(Qt::AlignRight);
    detail_->setFrame({start, 0, qMax(0.0, right - start), height()});
}
