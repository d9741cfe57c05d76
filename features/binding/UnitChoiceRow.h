#pragma once

#include "ui/FormRows.h"

struct UnitChoice
{
    QString code, text;
};
using UnitChoices = QList<UnitChoice>;

/// What a unit transports.
const UnitChoices &operationTypes();

/// A row whose texts stand for the administration's codes. None is chosen at first.
class UnitChoiceRow : public ValueRow
{
public:
    UnitChoiceRow(const QString &title, const UnitChoices &choices);
    const QString &code() const { return code_; }

private:
    QString code_;
};
