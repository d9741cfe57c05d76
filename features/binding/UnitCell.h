#pragma once

#include "features/binding/UnitManager.h"
#include "ui/LinesRow.h"

class Button;

/// A licence or a vehicle, its unit, and below them the one thing that can be done about it.
class UnitCell : public TableCell
{
public:
    UnitCell();

    void setAffiliation(const Affiliation &affiliation, std::function<void()> action);
    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    std::shared_ptr<View> head_, headLine_, line_;
    std::shared_ptr<CaptionedLines> lines_;
    std::shared_ptr<Button> action_;
    std::shared_ptr<ImageView> arrow_;
};
