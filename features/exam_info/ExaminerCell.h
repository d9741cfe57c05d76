#pragma once

#include "features/exam_info/PublicationManager.h"
#include "ui/LinesRow.h"

/// An examiner's photo, number and licence classes.
class ExaminerCell : public TableCell
{
public:
    ExaminerCell();

    void setExaminer(const Published &examiner);
    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    std::shared_ptr<ImageView> headImg_;
    std::shared_ptr<CaptionedLines> lines_;
};
