#include "features/account/FeedbackManager.h"

namespace {

struct FeedbackParam
{
    QString fkxx;
};
BOOST_DESCRIBE_STRUCT(FeedbackParam, (), (fkxx))

constexpr ShownAt feedbackList{"“意见反馈”", notify<"reloadFeedback">};
// clang-format off
struct YijianfankuiService : Service<"/cms/showFeedBack", FeedbackTypeList> {};
struct YijianListService : Service<"/cms/userFeedBack", QList<FeedbackListData>> {};
struct FeedbackService : Service<"/base/clientFeedback"> {};
struct YijianSaveService : Submission<"/cms/saveFeedBack", "意见反馈", feedbackList> {};
// clang-format on

} // namespace

void FeedbackManager::feedbackTypes(Answer<FeedbackTypeList> result)
{
    request<YijianfankuiService>(BaseParam{}, std::move(result));
}

void FeedbackManager::feedbackList(int page, Answer<QList<FeedbackListData>> result)
{
    request<YijianListService>(BaseParam{}, Ticket{.page = QString::number(page), .size = "10"}, std::move(result));
}

void FeedbackManager::submitFeedback(const FeedbackSubmitParam &param, const QByteArray &photo, Answer<Nothing> result)
{
    Ticket ticket;
    if (!photo.isEmpty())
        ticket.files = {{.bytes = photo, .name = "image"}};
    request<YijianSaveService>(param, ticket, std::move(result));
}

void FeedbackManager::feedbackWithText(const QString &text, Answer<Nothing> result)
{
    request<FeedbackService>(FeedbackParam{text}, std::move(result));
}
