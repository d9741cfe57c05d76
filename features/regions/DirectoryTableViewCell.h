#pragma once

#include "features/regions/DirectoryModel.h"
#include "platform/Button.h"
#include "platform/TableCell.h"

/// An office in a list: its name, telephones and distance; expanded also what it does and where it is.
class DirectoryTableViewCell : public TableCell
{
public:
    DirectoryTableViewCell();

    void config(const DirectoryModel &office);
    static qreal heightWithModel(const DirectoryModel &office, qreal width);

    void onPhone(std::function<void()> action) { phoneButton_->onTap(std::move(action)); }
    void onLocation(std::function<void()> action) { hiddenButton_->onTap(std::move(action)); }

protected:
    void layoutSubviews() override;

private:
    void layOutCollapsed();
    void layOutExpanded();

    std::shared_ptr<Label> nameLabel_, phoneLabel_, ywfwLabel_, addressLabel_, distanceLabel_;
    std::shared_ptr<Button> phoneButton_, hiddenButton_;
    std::shared_ptr<ImageView> locationImage_, arrowView_;
    std::shared_ptr<View> lineView1_, lineView2_;
    DirectoryModel office_;
};
