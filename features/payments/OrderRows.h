// What the orders of fines, of handled violations and of exam fees have in common in their lists.
#pragma once

#include "platform/TableCell.h"

/// The first row of an order, with its state at the right.
std::shared_ptr<TableCell> orderHead(const QString &text, const QString &state = {}, const QColor &color = {});

/// The last one: what can be done with the order.
std::shared_ptr<TableCell> orderAction(const QString &title, const QColor &color, std::function<void()> action);
