#pragma once

#include "platform/TableCell.h"

class Button;
struct ArticleModel;

/// A message: its title and date, and unfolded its text with a button that leads to the business.
class PushMessageTableViewCell : public TableCell
{
public:
    PushMessageTableViewCell();
    static constexpr qreal foldedHeight = 65;

    void setArticle(const ArticleModel &article);
    void onBusiness(std::function<void()> action);
    QSizeF sizeThatFits(const QSizeF &available) const override;

private:
    std::shared_ptr<ImageView> readFlagImageView_, indicateImageView_;
    std::shared_ptr<Label> titleLabel_, dateLabel_, contentLabel_;
    std::shared_ptr<View> contentBGView_;
    std::shared_ptr<Button> indicateButton_;
};
