#include "ui/BusinessNotes.h"

namespace {

struct ProcessBusinoticeParam
{
    QString fzjg, tzlx;
};
BOOST_DESCRIBE_STRUCT(ProcessBusinoticeParam, (), (fzjg, tzlx))

struct ProcessBusinoticeData
{
    QString hdnr;
};
BOOST_DESCRIBE_STRUCT(ProcessBusinoticeData, (), (hdnr))

struct ExamPublishHtmlData
{
    QString html;
};
BOOST_DESCRIBE_STRUCT(ExamPublishHtmlData, (), (html))

// clang-format off
struct ProcessBusinoticeServer : Service<"/process/businotice", ProcessBusinoticeData> {};
struct SMBusinessNoteService : Service<"/user/geterrmsg", ExamPublishHtmlData> {};
// clang-format on

template<class Data>
Reply<BusinessNotesModel> replyWith(const Reply<Data> &answer, BusinessNotesModel model, const QString &text)
{
    auto reply = BaseServer::replyTo<BusinessNotesModel>(answer);
    if (reply.ok())
        model.hdnr = text;
    reply.data = std::move(model);
    return reply;
}

} // namespace

void BusinessNotes::getBusinessNotes(const BusinessNotesModel &model, const QString &type,
                                     Answer<BusinessNotesModel> result)
{
    const Ticket ticket{
        .gnid = model.gnid, .businessType = type, .businessTypeFzjg = type.isEmpty() ? QString() : model.fzjg};
    request<ProcessBusinoticeServer>(ProcessBusinoticeParam{model.fzjg, model.tzlx}, ticket,
                                     [model, result](const Reply<ProcessBusinoticeData> &reply) {
                                         // Some offices write their tags as text.
                                         QString text = reply.data.hdnr;
                                         text.replace("&lt;", "<").replace("&gt;", ">");
                                         result(replyWith(reply, model, text));
                                     });
}

void BusinessNotes::getRegistrationNote(Answer<BusinessNotesModel> result)
{
    request<SMBusinessNoteService>(BaseParam{}, Ticket{.encType = Ticket::deviceKeys},
                                   [result](const auto &reply) { result(replyWith(reply, {}, reply.data.html)); });
}
