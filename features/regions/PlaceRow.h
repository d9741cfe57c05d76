#pragma once

#include "features/regions/DirectoryModel.h"
#include "platform/Button.h"
#include "platform/TableCell.h"

/// The row of a place to go to. Its telephones can be called, and its distance leads to the map. With a picture in
/// imageView(), a mark of choice perhaps, the rest stands beside it.
class PlaceRow : public TableCell
{
public:
    PlaceRow();

    void config(const DirectoryModel &place, const QString &distance, std::function<void()> locate);
    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    std::shared_ptr<Label> addText(qreal size);
    /// Says what stands behind the caption, or nothing where that isn't known.
    static void tell(Label &label, const QString &caption, const QString &text);
    /// Tells where each part goes, one below the other, and the height of all.
    qreal place(const QRectF &room, const std::function<void(View &part, const QRectF &frame)> &put) const;

    std::shared_ptr<Label> name_, address_, hours_, business_;
    std::shared_ptr<Button> phones_, distance_;
};
