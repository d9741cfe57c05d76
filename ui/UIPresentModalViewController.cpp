#include "ui/UIPresentModalViewController.h"

#include "platform/Button.h"
#include "platform/Screen.h"
#include "ui/Panel.h"

namespace {

constexpr qreal closeSize = 30;

class Modal : public View
{
public:
    explicit Modal(const std::shared_ptr<View> &content)
    {
        const QRectF screen = Screen::main().applicationFrame();
        const QSizeF wanted = content->frame().size(), room = screen.size().shrunkBy({20, 20, 20, 20});
        const qreal scale = std::min({1.0, room.width() / wanted.width(), room.height() / wanted.height()});
        // The button sits on the corner, half outside.
        setFrame({QPointF(), (wanted * scale).grownBy({0, 0, closeSize, closeSize})});
        setCenter(screen.center());
        addSubview(content);
        content->setScale(scale);
        content->setCenter(bounds().center());

        const auto close = add<Button>(QRectF(width() - closeSize, 0, closeSize, closeSize));
        close->setImage(Image::named("close"));
        close->setImageSize({14, 14});
        close->setBackgroundColor(Qt::white);
        close->setCornerRadius(closeSize / 2);
        close->setBorder(1, QColor(0, 0, 0, 40));
        close->onTap([this] { closePanel(*this); });
    }
};

} // namespace

void showWithContentView(const std::shared_ptr<View> &content)
{
    static std::weak_ptr<View> shown;
    if (const auto earlier = shown.lock())
        closePanel(*earlier);
    const auto modal = make<Modal>(content);
    shown = modal;
    showPanel(modal);
}
