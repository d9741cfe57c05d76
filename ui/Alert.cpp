#include "ui/Alert.h"

#include "platform/Label.h"
#include "ui/Card.h"
#include "ui/Colors.h"
#include "ui/Panel.h"

namespace {

constexpr qreal alertWidth = 280;

std::shared_ptr<View> message(const QString &text)
{
    constexpr qreal side = 20, above = 25;
    auto padded = make<View>(QRectF(0, 0, alertWidth, 0));
    const auto label = padded->add<Label>(QRectF(side, above, alertWidth - 2 * side, 0), text);
    label->setFont(systemFont(14));
    label->setTextColor(darkBlackColor());
    label->setMaxLines(0);
    label->setLineSpacing(4);
    const QSizeF size = label->sizeThatFits({label->width(), 1e6});
    label->setHeight(size.height());
    // A few words stand in the middle, whole sentences read better from the left.
    if (size.height() < 2 * textSize("字", label->font()).height())
        label->setAlignment(Qt::AlignHCenter);
    padded->setHeight(size.height() + 2 * above);
    return padded;
}

class UICZLAlertView : public Card
{
public:
    explicit UICZLAlertView(const Alert &alert) : Card(alert.title, alertWidth), answer_(alert.answer)
    {
        setButtons(alert.buttons, [this](int index) { press(index); });
        setContent(alert.content ? alert.content : message(alert.text));
    }

    void press(int index)
    {
        if (answer_(index))
            closePanel(*this);
    }

private:
    AlertAnswer answer_;
};

/// The button that the back key presses: the one that leaves all as it is, or the end of a mere notice.
qsizetype wayOut(const QStringList &buttons)
{
    return buttons == QStringList("确定") ? 0 : buttons.indexOf("取消");
}

} // namespace

void showAlert(const Alert &alert)
{
    const auto view = make<UICZLAlertView>(alert);
    const auto leave = [view = view.get(), button = int(wayOut(alert.buttons))] {
        if (button >= 0)
            view->press(button);
        return true;
    };
    showPanel(view, {.mustAnswer = true,
                     .outlivesSignIn = alert.outlivesSignIn,
                     .overLock = alert.overLock,
                     .back = leave,
                     .closed = alert.closed});
}

void confirm(const QString &text, std::function<void()> action, const QString &title)
{
    showAlert(
        {.title = title, .text = text, .buttons = {"取消", "确定"}, .answer = [action = std::move(action)](int index) {
             if (index == 1)
                 action();
         }});
}

void systemAlert(const QString &text)
{
    showAlert({.title = {}, .text = text});
}
