#include "ui/UIPopoverListView.h"

#include "platform/Control.h"
#include "platform/Label.h"
#include "platform/Screen.h"
#include "platform/ScrollView.h"
#include "ui/Card.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"
#include "ui/Panel.h"

namespace {

const QColor separatorColor = 0xe8e8e8;

class Row : public Control
{
public:
    Row(qreal top, qreal width, const QString &text, bool current) : Control(QRectF(0, top, width, 0))
    {
        constexpr qreal side = 15, above = 10;
        const auto label = add<Label>(QRectF(side, 0, width - 2 * side, 0), text);
        label->setFont(systemFont(16, current));
        label->setTextColor(current ? orangeColor() : darkBlackColor());
        label->setMaxLines(0);
        label->setLineSpacing(3);
        const qreal needed = label->sizeThatFits({label->width(), 1e6}).height() + 2 * above;
        setHeight(std::ceil(qMax(needed, DesignScale::ofScreen().y(44))));
        label->setHeight(height());
        // The first row has the title's bar above it.
        if (top > 0)
            add<View>(QRectF(side, 0, width - side, 1))->setBackgroundColor(separatorColor);
    }

protected:
    void stateChanged() override { setBackgroundColor(isHighlighted() ? qiroLightGrayColor() : Qt::white); }
};

class UIPopoverListView : public Card
{
public:
    UIPopoverListView(const QString &title, const QStringList &texts, const QString &current,
                      std::function<void(int)> chosen)
        : Card(title, Screen::main().points().width() - 20), chosen_(std::move(chosen))
    {
        const auto rows = make<View>(QRectF(0, 0, width(), 0));
        QRectF currentRow;
        for (int i = 0; i < texts.size(); ++i) {
            const auto row = rows->add<Row>(rows->height(), width(), texts[i], texts[i] == current);
            row->onTap([this, i] {
                chosen_(i);
                closePanel(*this);
            });
            rows->setHeight(row->bottom());
            if (texts[i] == current)
                currentRow = row->frame();
        }
        const auto scroll = setContent(rows, DesignScale::ofScreen().y(290) - barHeight);
        const qreal hidden = rows->height() - scroll->height();
        scroll->setContentOffset({0, qBound(0.0, currentRow.center().y() - scroll->height() / 2, hidden)});
    }

private:
    std::function<void(int)> chosen_;
};

} // namespace

void chooseFrom(const QString &title, const QStringList &texts, const QString &current, std::function<void(int)> chosen)
{
    showPanel(make<UIPopoverListView>(title, texts, current, std::move(chosen)));
}
