#include "features/payments/OrderRows.h"

#include "ui/Colors.h"

std::shared_ptr<TableCell> orderHead(const QString &text, const QString &state, const QColor &color)
{
    auto row = make<TableCell>(CellStyle::Value);
    row->setSelectionStyle(SelectionStyle::None);
    row->textLabel()->setText(text);
    row->textLabel()->setMaxLines(0);
    row->textLabel()->setFont(systemFont(14));
    row->textLabel()->setTextColor(darkBlackColor());
    row->detailLabel()->setText(state);
    row->detailLabel()->setFont(systemFont(14));
    row->detailLabel()->setTextColor(color);
    return row;
}

std::shared_ptr<TableCell> orderAction(const QString &title, const QColor &color, std::function<void()> action)
{
    auto row = make<TableCell>();
    row->textLabel()->setText(title);
    row->textLabel()->setFont(systemFont(16));
    row->textLabel()->setTextColor(color);
    row->textLabel()->setAlignment(Qt::AlignHCenter);
    row->onTap(std::move(action));
    return row;
}
