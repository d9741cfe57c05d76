#pragma once

#include "features/regions/DirectoryModel.h"
#include "platform/Button.h"
#include "platform/TableCell.h"

/// The row of an outlet. Its telephones can be called, and its distance leads to the map.
class BankOutletsCell : public TableCell
{
public:
    BankOutletsCell();

    void config(const DirectoryModel &outlet, const QString &distance, std::function<void()> locate);
    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    std::shared_ptr<Label> addText(qreal size);
    /// Tells where each part goes, one below the other, and the height of all.
    qreal place(qreal width, const std::function<void(View &part, const QRectF &frame)> &put) const;

    std::shared_ptr<Label> name_, address_, hours_, business_;
    std::shared_ptr<Button> phones_, distance_;
};
