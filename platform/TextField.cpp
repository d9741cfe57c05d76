#include "platform/TextField.h"

#include "platform/Button.h"
#include "platform/Qml.h"

#include <QPainter>

namespace {

constexpr qreal clearWidth = 26, discSize = 0.55;

constexpr char type[] = R"(TextInput {
    clip: true
)";

/// A white cross on a grey disc, as on every phone.
Image clearSign()
{
    QImage pixels(56, 56, QImage::Format_ARGB32_Premultiplied);
    pixels.fill(Qt::transparent);
    QPainter painter(&pixels);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.setBrush(QColor(0xc7, 0xc7, 0xcd));
    painter.drawEllipse(pixels.rect());
    painter.setPen(QPen(Qt::white, 5, Qt::SolidLine, Qt::RoundCap));
    painter.drawLine(19, 19, 37, 37);
    painter.drawLine(37, 19, 19, 37);
    painter.end();
    pixels.setDevicePixelRatio(4);
    return pixels;
}

} // namespace

TextField::TextField(const QRectF &frame, const QString &placeholder) : TextInput(frame, type)
{
    setPlaceholder(placeholder);
    input().on("accepted()", [this](const auto &) {
        if (const auto action = return_)
            action();
        else
            resignFirstResponder();
    });
}

TextField::~TextField() = default;

void TextField::setSecure(bool secure)
{
    constexpr int normal = 0, password = 2; // TextInput.Normal, TextInput.Password
    secure_ = secure;
    input().set("echoMode", secure ? password : normal);
    setNeedsLayout();
}

QString TextField::readableText() const
{
    return secure_ && !text().isEmpty() ? QString(text().size(), u'●') : TextInput::readableText();
}

void TextField::setClearButton(bool shown)
{
    if (!shown) {
        if (clear_)
            clear_->removeFromSuperview();
        clear_.reset();
    } else if (!clear_) {
        static const Image sign = clearSign();
        clear_ = add<Button>(QRectF(), QString(), [this] { clear(); });
        clear_->setImage(sign);
    }
    editingChanged();
}

void TextField::clear()
{
    setText({});
    reportChange();
}

void TextField::setAlignment(Qt::Alignment horizontal)
{
    alignment_ = horizontal;
    input().set("horizontalAlignment", int(horizontal));
    setNeedsDisplay();
}

void TextField::replaceSide(std::shared_ptr<View> &side, std::shared_ptr<View> view)
{
    if (side)
        side->removeFromSuperview();
    side = std::move(view);
    if (side)
        addSubview(side);
    setNeedsLayout();
    setNeedsDisplay();
}

void TextField::setLeftView(std::shared_ptr<View> view)
{
    replaceSide(left_, std::move(view));
}

void TextField::setRightView(std::shared_ptr<View> view, const QPointF &offset)
{
    rightOffset_ = offset;
    replaceSide(right_, std::move(view));
}

bool TextField::offersClearing() const
{
    return clear_ && isEditing() && !text().isEmpty();
}

void TextField::editingChanged()
{
    if (clear_ && clear_->isHidden() == offersClearing()) {
        clear_->setHidden(!offersClearing());
        setNeedsLayout();
    }
}

void TextField::touchEnded(const Touch &touch)
{
    const bool comesBack = !isEditing();
    TextInput::touchEnded(touch);
    if (secure_ && comesBack && isEditing())
        input().call("selectAll");
}

QRectF TextField::textRoom() const
{
    QRectF room = bounds();
    if (left_)
        room.setLeft(left_->right());
    if (right_)
        room.setRight(right_->left());
    if (offersClearing())
        room.setRight(room.right() - clearWidth);
    return room.marginsRemoved(textInsets());
}

void TextField::layoutSubviews()
{
    if (left_)
        left_->setFrame({{0, (height() - left_->height()) / 2}, left_->frame().size()});
    if (right_)
        right_->setFrame({QPointF(width() - right_->width(), (height() - right_->height()) / 2) + rightOffset_,
                          right_->frame().size()});
    if (clear_)
        clear_->setFrame({(right_ ? right_->left() : width()) - clearWidth, 0, clearWidth, height()});
    const QRectF room = textRoom();
    input()->setPosition(room.topLeft());
    input()->setSize(room.size());
    QFont shown = font();
    if (secure_) // the font's discs are as large as its characters
        shown.setPixelSize(qMax(1, qRound(shown.pixelSize() * discSize)));
    input().set("font", shown);
    input().set("cursorScale", secure_ ? 1 / discSize : 1);
    const qreal line = textSize(QString(), shown).height();
    input().set("topPadding", std::round(qMax(0.0, (room.height() - line) / 2 - lineOffset(shown))));
}

void TextField::draw(QPainter &painter)
{
    if (!showsPlaceholder())
        return;
    const QRectF room = textRoom();
    const TextStyle style{.font = font(), .color = placeholderColor(), .alignment = alignment_, .maxLines = 1};
    const TextLayout layout({{placeholder()}}, style, qMax(1.0, room.width()));
    layout.draw(painter, {room.left(), room.top() + (room.height() - layout.size().height()) / 2});
}
