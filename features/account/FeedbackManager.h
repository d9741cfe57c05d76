#pragma once

#include "core/BaseManager.h"
#include "features/account/FeedbackRecords.h"

class FeedbackManager : public BaseManager<FeedbackManager>
{
public:
    void feedbackTypes(Answer<FeedbackTypeList> result);
    /// Ten of the user's own. Pages 0 and 1 are both the first.
    void feedbackList(int page, Answer<QList<FeedbackListData>> result);
    /// With a photo as JPEG data, or without.
    void submitFeedback(const FeedbackSubmitParam &param, const QByteArray &photo, Answer<Nothing> result);
    /// A few words about the app, which get no answer.
    void feedbackWithText(const QString &text, Answer<Nothing> result);
};
