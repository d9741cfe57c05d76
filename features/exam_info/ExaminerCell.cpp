#include "features/exam_info/ExaminerCell.h"

#include "ui/DesignScale.h"

static constexpr qreal gap = 10;

ExaminerCell::ExaminerCell()
    : headImg_(contentView()->add<ImageView>(DesignScale::ofScreen().rect(10, 5, 53, 70))),
      lines_(contentView()->add<CaptionedLines>())
{
    setSelectionStyle(SelectionStyle::None);
    headImg_->setContentMode(ContentMode::AspectFit);
}

void ExaminerCell::setExaminer(const Published &examiner)
{
    headImg_->setUrl(examiner.zplj, Image::named("learnCert_default_head"));
    std::vector<CaptionedLine> lines;
    if (isValid(examiner.jh))
        lines.emplace_back("警号　", examiner.jh);
    else if (isValid(examiner.name))
        lines.emplace_back("姓名　", examiner.name);
    lines.emplace_back("考试车型　", examiner.classes);
    lines_->setLines(std::move(lines));
}

QSizeF ExaminerCell::sizeThatFits(const QSizeF &available) const
{
    const qreal textWidth = available.width() - headImg_->right() - 2 * gap;
    const qreal texts = lines_->sizeThatFits({textWidth, available.height()}).height() + 2 * gap;
    return {available.width(), qMax(headImg_->bottom() + headImg_->top(), texts)};
}

void ExaminerCell::layoutSubviews()
{
    TableCell::layoutSubviews();
    const qreal left = headImg_->right() + gap;
    lines_->setFrame({left, gap, width() - left - gap, height() - 2 * gap});
}
