#include "ui/RadioButtons.h"

RadioButtons::RadioButtons(const QRectF &frame, const QStringList &titles, int chosen, const QColor &chosenColor,
                           const QColor &otherColor)
    : View(frame)
{
    for (const QString &title : titles) {
        const auto button = add<Button>(QRectF(), title, [this, index = int(buttons_.size())] { tap(index); });
        button->setFont(systemFont(15));
        button->setMaxLines(2);
        button->setAlignment(Qt::AlignLeft);
        button->setImagePlace(ImagePlace::Left, 5);
        button->setImage(Image::named("unchoose"));
        button->setImage(Image::named("choose_03"), ControlState::Selected);
        button->setTitleColor(otherColor);
        button->setTitleColor(chosenColor, ControlState::Selected);
        buttons_.push_back(button);
    }
    setChosen(chosen);
}

void RadioButtons::setChosen(int index)
{
    chosen_ = index;
    for (int i = 0; const auto &button : buttons_)
        button->setSelected(i++ == index);
}

void RadioButtons::tap(int index)
{
    setChosen(index);
    if (const auto action = choose_)
        action(index);
}

void RadioButtons::layoutSubviews()
{
    constexpr qreal gap = 10;
    const qreal share = (width() + gap) / qreal(buttons_.size());
    for (int i = 0; const auto &button : buttons_)
        button->setFrame({i++ * share, 0, share - gap, height()});
}
