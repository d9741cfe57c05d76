#include "ui/UIProvinceKeyboard.h"

#include "platform/Button.h"
#include "platform/Screen.h"
#include "ui/CarCodes.h"
#include "ui/Colors.h"
#include "ui/Panel.h"

namespace {

constexpr int columns = 8;
constexpr qreal gap = 6, keyHeight = 44;
const QColor ground = 0xd2d5db, cancelColor = 0xb3b8c1;

class UIProvinceKeyboard : public View
{
public:
    explicit UIProvinceKeyboard(std::function<void(const QString &)> chosen) : chosen_(std::move(chosen))
    {
        const QRectF screen = Screen::main().points();
        setBackgroundColor(ground);
        setWidth(screen.width());
        for (const QString &character : provinceCharacters())
            addKey(character, Qt::white)->onTap([this, character] {
                chosen_(character);
                closePanel(*this);
            });
        const auto cancel = addKey("取消", cancelColor);
        cancel->setFont(systemFont(14));
        cancel->onTap([this] { closePanel(*this); });
        setHeight(cancel->bottom() + 2 * gap);
        setTop(screen.height() - height());
    }

private:
    std::shared_ptr<Button> addKey(const QString &title, const QColor &color)
    {
        const int place = int(subviews().size());
        const qreal keyWidth = (width() - gap) / columns - gap;
        const auto key = add<Button>(QRectF(gap + place % columns * (keyWidth + gap),
                                            2 * gap + place / columns * (keyHeight + 2 * gap), keyWidth, keyHeight),
                                     title);
        key->setFont(systemFont(18));
        key->setTitleColor(darkBlackColor());
        key->setBackgroundColor(color);
        key->setCornerRadius(5);
        return key;
    }

    std::function<void(const QString &)> chosen_;
};

} // namespace

void chooseProvince(std::function<void(const QString &character)> chosen)
{
    showPanel(make<UIProvinceKeyboard>(std::move(chosen)), {.entrance = Entrance::FromBelow});
}
