#pragma once

#include "features/account/FeedbackRecords.h"
#include "platform/TableCell.h"

/// A feedback with its photo, and the answer or the promise of one.
class FeedbackCell : public TableCell
{
public:
    explicit FeedbackCell(std::function<void(const FeedbackListData &feedback)> goOn);

    void setData(const FeedbackListData &feedback);
    QSizeF sizeThatFits(const QSizeF &available) const override { return {available.width(), bottom_}; }

private:
    void showQuestion();
    void showAnswer();
    void addText(std::vector<TextRun> runs, const QColor &color);
    void addDate(const QString &date);

    std::function<void(const FeedbackListData &)> goOn_;
    FeedbackListData feedback_;
    qreal bottom_ = 0; // of what has been added so far
};
