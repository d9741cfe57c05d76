#include "ui/ColumnsRow.h"

#include "platform/TableView.h"

static constexpr qreal side = 10, gap = 8, above = 8;

ColumnsRow::ColumnsRow(std::vector<Column> columns) : columns_(std::move(columns))
{
    for (const Column &column : columns_) {
        const auto label = contentView()->add<Label>();
        label->setFont(systemFont(column.fontSize));
        label->setTextColor(column.color);
        label->setAlignment(column.alignment);
        label->setMaxLines(0);
        labels_.push_back(label);
    }
}

void ColumnsRow::setTexts(const QStringList &texts)
{
    for (size_t index = 0; index < labels_.size(); ++index)
        labels_[index]->setText(texts.value(qsizetype(index)));
}

std::vector<QRectF> ColumnsRow::rooms(const QSizeF &row) const
{
    const qreal width = row.width() - 2 * side - gap * qreal(columns_.size() - 1);
    qreal shares = 0, left = side;
    for (const Column &column : columns_)
        shares += column.share;
    std::vector<QRectF> rooms;
    for (const Column &column : columns_) {
        rooms.emplace_back(left, 0, width * column.share / shares, row.height());
        left = rooms.back().right() + gap;
    }
    // The same columns with and without an accessory.
    rooms.back().setRight(qMin(rooms.back().right(), contentRight(row.width())));
    return rooms;
}

QSizeF ColumnsRow::sizeThatFits(const QSizeF &available) const
{
    const auto widths = rooms(available);
    qreal height = 0;
    for (size_t index = 0; index < labels_.size(); ++index)
        height = qMax(height, labels_[index]->sizeThatFits({widths[index].width(), 1e6}).height());
    return {available.width(), height + 2 * above};
}

void ColumnsRow::layoutSubviews()
{
    TableCell::layoutSubviews();
    const auto places = rooms(bounds().size());
    for (size_t index = 0; index < labels_.size(); ++index)
        labels_[index]->setFrame(places[index]);
}

QRectF addHeading(View &screen, const std::vector<Column> &columns, const QStringList &texts)
{
    constexpr qreal height = 44;
    const auto heading = screen.add<ColumnsRow>(columns);
    heading->setTexts(texts);
    heading->setBackgroundColor(TableView::groupedBackground());
    heading->setFrame({0, 0, screen.width(), height});
    return screen.bounds().adjusted(0, height, 0, 0);
}
