#pragma once

#include "platform/Button.h"
#include "platform/TableCell.h"

class CaptionedLines;
struct PostAddressModel;

/// An address of the user, with what he can do to it. With a mark of choice in imageView() the rest stands beside it.
class AddressRow : public TableCell
{
public:
    AddressRow();

    void config(const PostAddressModel &address);
    void onEdit(std::function<void()> action) { edit_->onTap(std::move(action)); }
    void onDelete(std::function<void()> action) { delete_->onTap(std::move(action)); }
    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    std::shared_ptr<CaptionedLines> lines_;
    std::shared_ptr<View> line_;
    std::shared_ptr<Button> edit_, delete_;
};
