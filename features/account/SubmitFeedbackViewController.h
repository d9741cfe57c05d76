#pragma once

#include "features/account/FeedbackRecords.h"
#include "ui/BaseViewController.h"

class PhotoRow;
class TextRow;
class ValueRow;

/// A feedback to write: its type, a text and perhaps a photo.
class SubmitFeedbackViewController : public BaseViewController
{
public:
    /// The type is that of an earlier one, where somebody goes on with that.
    explicit SubmitFeedbackViewController(const FeedbackListData &earlier = {});

protected:
    void viewDidLoad() override;

private:
    void loadTypes();
    void chooseType();
    void setType(const FeedbackType &type);
    void submit();

    QString earlierType_;
    QList<FeedbackType> types_;
    std::optional<FeedbackType> type_;
    std::shared_ptr<ValueRow> typeRow_;
    std::shared_ptr<TextRow> textRow_;
    std::shared_ptr<PhotoRow> photoRow_;
};
