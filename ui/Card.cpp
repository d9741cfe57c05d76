#include "ui/Card.h"

#include "platform/Button.h"
#include "platform/Label.h"
#include "platform/Screen.h"
#include "platform/ScrollView.h"
#include "ui/Colors.h"

#include <QPainter>

namespace {

constexpr qreal radius = 6, margin = 15, gap = 10, buttonHeight = 40;

std::shared_ptr<Button> cardButton(const QString &title, bool expected)
{
    auto button = make<Button>(QRectF(0, 0, 0, buttonHeight), title);
    button->setFont(systemFont(15));
    button->setCornerRadius(5);
    button->setInsets({5, 0, 5, 0});
    button->setTitleColor(expected ? Qt::white : midBlackColor());
    button->setBackgroundColor(expected ? qiroBlueColor() : Qt::white);
    if (!expected)
        button->setBorder(1, lineColor());
    return button;
}

} // namespace

Card::Card(const QString &title, qreal width) : View({0, 0, width, 0}), bar_(title.isEmpty() ? 0 : barHeight)
{
    setBackgroundColor(Qt::white);
    setCornerRadius(radius);
    setClipsToBounds(true);
    setNeedsDisplay();
    if (title.isEmpty())
        return;
    const auto label = add<Label>(QRectF(margin, 0, width - 2 * margin, bar_), title);
    label->setFont(systemFont(20, true));
    label->setTextColor(Qt::white);
    label->setAlignment(Qt::AlignHCenter);
    label->setMinimumScale(0.7);
}

void Card::setButtons(const QStringList &titles, const std::function<void(int)> &pressed)
{
    buttons_ = add<View>(QRectF(margin, 0, width() - 2 * margin, 0));
    const qreal share = (buttons_->width() + gap) / qreal(titles.size()) - gap;
    std::vector<std::shared_ptr<Button>> row;
    for (int i = 0; i < titles.size(); ++i) {
        row.push_back(cardButton(titles[i], i == titles.size() - 1));
        row.back()->onTap([pressed, i] { pressed(i); });
        buttons_->addSubview(row.back());
    }
    const bool fits =
        std::ranges::all_of(row, [&](const auto &button) { return button->sizeThatFits({}).width() <= share; });
    // Titles too long to stand side by side stand below one another, the expected one first.
    for (std::size_t i = 0; i < row.size(); ++i)
        row[i]->setFrame(
            fits ? QRectF(qreal(i) * (share + gap), 0, share, buttonHeight)
                 : QRectF(0, qreal(row.size() - 1 - i) * (buttonHeight + gap), buttons_->width(), buttonHeight));
    const qreal rows = fits ? 1 : qreal(row.size());
    buttons_->setHeight(rows * (buttonHeight + gap) - gap);
}

std::shared_ptr<ScrollView> Card::setContent(const std::shared_ptr<View> &content, qreal highest)
{
    const QRectF screen = Screen::main().applicationFrame();
    const qreal below = buttons_ ? buttons_->height() + margin : radius;
    highest = qMin(highest, screen.height() - 2 * margin - bar_ - below);
    const bool scrolls = content->height() > highest;
    // Text that goes on below the buttons must not seem to end at them.
    const qreal apart = scrolls && buttons_ ? margin : 0;
    const qreal room = scrolls ? highest - apart : content->height();

    const auto scroll = add<ScrollView>(QRectF(0, bar_, width(), room));
    scroll->setContentSize({width(), content->height()});
    scroll->addSubview(content);
    content->setFrame({{(width() - content->width()) / 2, 0}, content->frame().size()});
    if (apart > 0)
        add<View>(QRectF(0, bar_ + room, width(), 1))->setBackgroundColor(lineColor());
    if (buttons_)
        buttons_->setTop(bar_ + room + apart);
    setHeight(bar_ + room + apart + below);
    setCenter(screen.center());
    return scroll;
}

void Card::draw(QPainter &painter)
{
    painter.fillRect(QRectF(0, 0, width(), bar_), qiroBlueColor());
}
