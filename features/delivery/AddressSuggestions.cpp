#include "features/delivery/AddressSuggestions.h"

#include "platform/Animation.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"

static constexpr qreal lineHeight = 40, besideLeft = 105, besideRight = 15;

AddressSuggestions::AddressSuggestions(std::function<void(const MatchedAddress &)> chosen)
    : chosen_(std::move(chosen)), table_(add<TableView>())
{
    setBackgroundColor(lineColor()); // shows as a border
    table_->setBackgroundColor(Qt::white);
    table_->setRowHeight(lineHeight);
    table_->setKeepsKeyboard(true);
    table_->setSource(this);
    hide();
}

void AddressSuggestions::show(const QList<MatchedAddress> &matches, qreal top)
{
    if (matches.isEmpty())
        return hide();
    matches_ = matches;
    constexpr qreal highest = 3 * lineHeight, border = 1;
    const qreal wide = superview()->width() - besideLeft - besideRight;
    table_->setFrame({border, border, wide - 2 * border, highest});
    table_->reloadData();
    table_->setHeight(qMin(highest, table_->frameForRow({0, int(matches.size()) - 1}).bottom()));
    setFrame({besideLeft, top, wide, table_->bottom() + border});
    setHidden(false);
    animate(0.3, [this] { setAlpha(1); });
}

void AddressSuggestions::hide()
{
    setAlpha(0);
    setHidden(true);
}

std::shared_ptr<TableCell> AddressSuggestions::cellForRow(const IndexPath &path)
{
    const auto row = table_->dequeue<TableCell>("match");
    row->textLabel()->setFont(systemFont(13));
    row->textLabel()->setTextColor(darkBlackColor());
    row->textLabel()->setMaxLines(0);
    row->textLabel()->setText(matches_[path.row].address);
    return row;
}

void AddressSuggestions::didSelectRow(const IndexPath &path)
{
    const MatchedAddress match = matches_[path.row];
    hide();
    chosen_(match);
}
