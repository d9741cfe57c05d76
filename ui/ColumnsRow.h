#pragma once

#include "platform/TableCell.h"

struct Column
{
    qreal share = 1; // of the row's width, beside those of the others
    Qt::Alignment alignment = Qt::AlignHCenter;
    QColor color = QColor(0x333333);
    qreal fontSize = 14;
};

/// Texts side by side, each over as many lines as it needs: a row, or the heading above rows with the same columns.
class ColumnsRow : public TableCell
{
public:
    explicit ColumnsRow(std::vector<Column> columns);

    void setTexts(const QStringList &texts);
    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    std::vector<QRectF> rooms(const QSizeF &row) const;

    std::vector<Column> columns_;
    std::vector<std::shared_ptr<Label>> labels_;
};

/// Stands above a list and stays there, also when that is empty. Gives the room that is left for the list.
QRectF addHeading(View &screen, const std::vector<Column> &columns, const QStringList &texts);
