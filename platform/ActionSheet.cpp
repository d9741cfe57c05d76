#include "platform/ActionSheet.h"

#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/Label.h"
#include "platform/ScrollView.h"

namespace {

constexpr qreal rowHeight = 50, margin = 10, line = 1, seconds = 0.25;
constexpr qreal leftFree = 60; // above a long choice, to tap for closing it
const QColor dimming(0, 0, 0, 102), lineColor(0xdd, 0xdd, 0xdd), actionColor(0x00, 0x7a, 0xff);

/// White and rounded; the rows keep clear of its corners by themselves.
std::shared_ptr<View> addGroup(View &panel, qreal top, qreal height)
{
    auto group = panel.add<View>(QRectF(margin, top, panel.width() - 2 * margin, height));
    group->setBackgroundColor(Qt::white);
    group->setCornerRadius(12);
    group->onTap([] {}); // beside the buttons it closes nothing
    return group;
}

std::shared_ptr<Button> addRow(View &group, qreal top, const QString &title, std::function<void()> action)
{
    auto button = group.add<Button>(QRectF(0, top, group.width(), rowHeight), title, std::move(action));
    button->setFont(systemFont(19));
    button->setTitleColor(actionColor);
    return button;
}

} // namespace

std::shared_ptr<ActionSheet> ActionSheet::show(const QString &title, const QStringList &buttons,
                                               std::function<void(int)> choose)
{
    auto sheet = make<ActionSheet>(title, buttons, std::move(choose));
    sheet->makeVisible();
    sheet->slideIn();
    return sheet;
}

ActionSheet::ActionSheet(const QString &title, const QStringList &buttons, std::function<void(int)> choose)
    : Window(alertLevel), panel_(add<View>(bounds()))
{
    onTap([this] { close(); });

    const auto heading = make<Label>(QRectF(), title);
    heading->setFont(systemFont(14));
    heading->setTextColor(Qt::gray);
    heading->setAlignment(Qt::AlignHCenter);
    heading->setMaxLines(0);
    heading->setInsets({15, 14, 15, 14});
    const qreal wide = width() - 2 * margin;
    const qreal titled = title.isEmpty() ? 0 : heading->sizeThatFits({wide, 1e6}).height();
    heading->setFrame({0, 0, wide, titled});

    const qreal whole = titled + buttons.size() * rowHeight;
    const auto group = addGroup(*panel_, 0, qMin(whole, height() - leftFree - rowHeight - 2 * margin));
    const auto rows = group->add<ScrollView>(group->bounds());
    rows->setContentSize({wide, whole});
    if (titled > 0)
        rows->addSubview(heading);
    for (int row = 0; row < buttons.size(); ++row) {
        const qreal top = titled + row * rowHeight;
        addRow(*rows, top, buttons[row], [this, row, choose] {
            close();
            if (choose)
                choose(row);
        });
        if (top > 0)
            rows->add<View>(QRectF(0, top, wide, line))->setBackgroundColor(lineColor);
    }
    const auto last = addGroup(*panel_, group->bottom() + margin, rowHeight);
    addRow(*last, 0, "取消", [this] { close(); })->setFont(systemFont(19, true));
    panel_->setHeight(last->bottom() + margin);
}

void ActionSheet::slideIn()
{
    panel_->setTop(height());
    animate(seconds, [this] {
        setBackgroundColor(dimming);
        panel_->setTop(height() - panel_->height());
    });
}

void ActionSheet::close()
{
    if (std::exchange(closed_, true))
        return;
    setTouchable(false);
    animate(
        seconds,
        [this] {
            setBackgroundColor(Qt::transparent);
            panel_->setTop(height());
        },
        [self = std::static_pointer_cast<ActionSheet>(shared_from_this())] { self->hide(); });
}
