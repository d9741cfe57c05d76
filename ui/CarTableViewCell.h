#pragma once

#include "platform/TableCell.h"

class Button;

/// A vehicle in a list to choose from: its plate, and the state it is in.
class CarTableViewCell : public TableCell
{
public:
    CarTableViewCell();
    static constexpr qreal rowHeight = 80;

    void setCar(const QString &hphm, const QString &hpzl, const QString &state);
    QSizeF sizeThatFits(const QSizeF &available) const override { return {available.width(), rowHeight}; }

private:
    std::shared_ptr<Button> plate_;
    std::shared_ptr<Label> state_;
};
