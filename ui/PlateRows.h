#pragma once

#include "ui/FormRows.h"

class Button;

/// The two rows of a form that ask for a vehicle: the kind of its plate, and its number behind the province.
class PlateRows
{
public:
    /// The province is at first that of an issuing office such as "苏A".
    explicit PlateRows(const QString &fzjg, const QString &placeholder = "请输入车牌号");

    std::vector<std::shared_ptr<TableCell>> rows() const { return {kind_, number_}; }
    /// The code of the kind, such as "02".
    QString hpzl() const;
    /// The whole number, such as "苏A12345"; empty when nothing was typed.
    QString hphm() const;

private:
    std::shared_ptr<ValueRow> kind_;
    std::shared_ptr<FieldRow> number_;
    std::shared_ptr<Button> province_;
};
