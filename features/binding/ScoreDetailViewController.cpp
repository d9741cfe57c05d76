#include "features/binding/ScoreDetailViewController.h"

#include "ui/Colors.h"
#include "ui/LinesRow.h"
#include "ui/Markup.h"
#include "ui/Text.h"

namespace {

const QString fineAndPoints = "<font  size=15 color=#333333'>罚款：</font><font size=15 color=red >%@元</font>  "
                              "<font size=15 color=#333333'>记分：</font><font size=15 color=red >%@分</font>";

/// The card's picture: a blue head that points to the line of time, and a body as high as its text.
Image cardPicture()
{
    static const Image card = Image(Image::named("xianshikuang").pixels()).stretchable({20, 60, 20, 20});
    return card;
}

class ScoreCell : public TableCell
{
public:
    ScoreCell()
    {
        constexpr qreal dotSize = 10;
        setSelectionStyle(SelectionStyle::None);
        line_ = contentView()->add<View>();
        line_->setBackgroundColor(Qt::lightGray);
        const auto dot = contentView()->add<View>(QRectF(15, 10, dotSize, dotSize));
        dot->setBackgroundColor(0x70a2d9);
        dot->setCornerRadius(dotSize / 2);

        card_ = contentView()->add<ImageView>(cardPicture());
        date_ = card_->add<Label>(QRectF(side, 0, 200, head));
        date_->setTextColor(Qt::white);
        lines_ = card_->add<CaptionedLines>();
        fine_ = card_->add<Label>();
        paid_ = card_->add<Label>();
        paid_->setAlignment(Qt::AlignRight);
        for (const auto &label : {date_, fine_, paid_})
            label->setFont(systemFont(15));
    }

    void setIllegal(const DriveLicenseVioResult &illegal, bool isLast)
    {
        const bool isPaid = integerValue(illegal.jkbj) != 0;
        isLast_ = isLast;
        date_->setText(illegal.clsj);
        lines_->setLines(
            {{"车牌号：", illegal.hphm}, {"时间：", illegal.wfsj}, {"地点：", illegal.wfdz}, {"违法：", illegal.wfms}});
        fine_->setRuns(textRuns(fineAndPoints, {validOr(illegal.fkje, "--"), validOr(illegal.wfjfs, "--")}));
        paid_->setText(isPaid ? "已缴款" : "未缴款");
        paid_->setTextColor(isPaid ? 0x339933 : 0xff0000);
        setNeedsLayout();
    }

    QSizeF sizeThatFits(const QSizeF &available) const override
    {
        const qreal text = lines_->sizeThatFits({textWidth(available.width()), 1e6}).height();
        return {available.width(), head + gap + text + gap + foot + below};
    }

protected:
    void layoutSubviews() override
    {
        TableCell::layoutSubviews();
        card_->setFrame({cardLeft, 0, width() - cardLeft - margin, height() - below});
        const qreal wide = textWidth(width()), footTop = card_->height() - foot;
        lines_->setFrame({side, head + gap, wide, footTop - head - 2 * gap});
        fine_->setFrame({side, footTop, wide - paidWidth, foot - gap});
        paid_->setFrame({side + wide - paidWidth, footTop, paidWidth, foot - gap});
        // The line reaches to the next card's dot, or ends with the last card.
        line_->setFrame({19, 20, 1.5, (isLast_ ? height() - below : height() + 10) - 20});
    }

private:
    static constexpr qreal cardLeft = 35, side = 20, head = 30, foot = 35, gap = 8, below = 20, paidWidth = 50;
    static qreal textWidth(qreal row) { return row - cardLeft - margin - side - 10; }

    std::shared_ptr<View> line_;
    std::shared_ptr<ImageView> card_;
    std::shared_ptr<Label> date_, fine_, paid_;
    std::shared_ptr<CaptionedLines> lines_;
    bool isLast_ = false;
};

} // namespace

void ScoreDetailViewController::viewDidLoad()
{
    setTitle("详情");
    scoreView_ = add<TableView>(view()->bounds());
    scoreView_->setSeparatorsHidden(true);
    scoreView_->setHeader(make<View>(QRectF(0, 0, view()->width(), 15)));
    scoreView_->setSource(this);
}

std::shared_ptr<TableCell> ScoreDetailViewController::cellForRow(const IndexPath &path)
{
    const auto cell = scoreView_->dequeue<ScoreCell>("illegal");
    cell->setIllegal(illegalArray_[path.row], path.row + 1 == illegalArray_.size());
    return cell;
}
