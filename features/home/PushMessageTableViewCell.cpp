#include "features/home/PushMessageTableViewCell.h"

#include "features/home/ArticleModel.h"
#include "platform/Button.h"
#include "platform/Screen.h"
#include "ui/Colors.h"
#include "ui/MessageTypes.h"

namespace {
constexpr qreal side = 20, gap = 10;
}

PushMessageTableViewCell::PushMessageTableViewCell()
{
    setSelectionStyle(SelectionStyle::None);
    setBackgroundColor(Qt::white);
    const qreal width = Screen::main().points().width();
    const auto &row = contentView();
    readFlagImageView_ = row->add<ImageView>(QRectF(5, 25, 10, 10), Image::named("bg_round"));
    titleLabel_ = row->add<Label>(QRectF(side, 10, width - 50, 25));
    titleLabel_->setFont(systemFont(15));
    dateLabel_ = row->add<Label>(QRectF(side, 35, width - 50, 20));
    dateLabel_->setFont(systemFont(13));
    dateLabel_->setTextColor(Qt::gray);
    indicateImageView_ = row->add<ImageView>(QRectF(width - 23, 25, 16, 16));

    contentBGView_ = row->add<View>(QRectF(0, foldedHeight, width, 0));
    contentBGView_->setBackgroundColor(myMessageColor());
    contentLabel_ = contentBGView_->add<Label>(QRectF(side, gap, width - 2 * side, 0));
    contentLabel_->setFont(systemFont(14));
    contentLabel_->setTextColor(Qt::gray);
    contentLabel_->setMaxLines(0);
    indicateButton_ = contentBGView_->add<Button>(QRectF(width - 100, 0, 80, 30));
    indicateButton_->setFont(systemFont(14));
    indicateButton_->setCornerRadius(4);
}

void PushMessageTableViewCell::setArticle(const ArticleModel &article)
{
    readFlagImageView_->setHidden(article.isRead);
    titleLabel_->setText(article.title);
    dateLabel_->setText(article.createTime);
    indicateImageView_->setImage(Image::named(article.isAttached ? "zhankai" : "more_grey"));

    contentLabel_->setText(article.content);
    contentLabel_->setHeight(textSize(article.content, contentLabel_->font(), contentLabel_->width()).height());
    indicateButton_->setTitle(getBusinessTitleByMessageType(article.type));
    indicateButton_->setBackgroundColor(getBusinessBGColorByMessageType(article.type));
    indicateButton_->setHidden(!getIndicateButtonFlagByMessageType(article.type));
    indicateButton_->setTop(contentLabel_->bottom() + gap);
    contentBGView_->setHeight(
        (indicateButton_->isHidden() ? contentLabel_->bottom() + gap : indicateButton_->bottom()) + gap);
    contentBGView_->setHidden(!article.isAttached);
}

void PushMessageTableViewCell::onBusiness(std::function<void()> action)
{
    indicateButton_->onTap(std::move(action));
}

QSizeF PushMessageTableViewCell::sizeThatFits(const QSizeF &available) const
{
    return {available.width(), contentBGView_->isHidden() ? foldedHeight : contentBGView_->bottom()};
}
