#include "sandbox/Drawings.h"
#include "sandbox/Handler.h"
#include "sandbox/World.h"

// What users say about the app, and what the administration answers.
namespace sandbox {

namespace {

struct Type
{
    const char *code, *name;
};

constexpr Type types[] = {{"01", "功能建议"}, {"02", "界面与操作"}, {"03", "业务办理问题"}, {"04", "其他"}};

struct Feedback
{
    QString user, type, text, time;
    QByteArray photo = {};
    QString answer = {}, answeredAt = {};
};

struct Feedbacks
{
    QList<Feedback> all{
        {.user = "320106198511234023",
         .type = "03",
         .text = "检验预约时选不到周六的时段，希望能开放周末预约。",
         .time = day(-20) + " 10:12",
         .answer = "您好！本市<b>六个检验机构</b>已开放周六上午的时段，欢迎您预约。",
         .answeredAt = day(-19) + " 09:05"},
        {.user = "320106198511234023",
         .type = "02",
         .text = "这条路的照片在违法详情里看不清楚。",
         .time = day(-6) + " 18:40",
         .photo = png(drawRoad(1)),
         .answer = "感谢您的反馈，新版本中点击照片即可放大查看。",
         .answeredAt = day(-5) + " 11:30"},
    }; // the oldest first
};

} // namespace

static Answer listTypes(Call &)
{
    QJsonArray list;
    for (const Type &type : types)
        list.append(QJsonObject{{"dmz", type.code}, {"dmsm1", type.name}});
    return QJsonObject{{"fzjglist", list}};
}

// Somebody answers each after it was looked at once.
static Answer list(Call &call)
{
    QList<QJsonObject> own;
    QList<Feedback> &all = call.state<Feedbacks>().all;
    for (qsizetype number = all.size() - 1; number >= 0; --number) {
        Feedback &feedback = all[number];
        if (feedback.user != call.user)
            continue;
        const QString photo = QString("http://%1/app/feedback/photo?xh=%2").arg(call.host).arg(number);
        own.append(QJsonObject{{"xh", QString::number(number)},
                               {"fknr", feedback.text},
                               {"fksj", feedback.time},
                               {"gnfl", feedback.type},
                               {"wttp1", feedback.photo.isEmpty() ? QString() : photo},
                               {"zt", feedback.answer.isEmpty() ? "0" : "1"},
                               {"hfnr", feedback.answer},
                               {"hfsj", feedback.answeredAt}});
        if (feedback.answer.isEmpty()) {
            feedback.answer = "您好！您反馈的问题已转交相关部门，感谢您的支持。";
            feedback.answeredAt = timestamp().left(16);
        }
    }
    return json::write(call.paged(own));
}

static Answer photo(Call &call)
{
    return Answer::file(call.state<Feedbacks>().all.value(call.text("xh").toInt()).photo);
}

static Answer save(Call &call)
{
    const bool isKnown = std::ranges::any_of(types, [&](const Type &type) { return call.text("gnfl") == type.code; });
    if (!isKnown || call.text("fknr").trimmed().isEmpty())
        return refused("请填写反馈类型和内容");
    call.state<Feedbacks>().all.append({.user = call.user,
                                        .type = call.text("gnfl"),
                                        .text = call.text("fknr"),
                                        .time = timestamp().left(16),
                                        .photo = call.files.value(0).bytes});
    return {};
}

static Answer fewWords(Call &)
{
    return {};
}

static Answer downloadPage(Call &)
{
    return Answer::page(phonePage("<h2>畅途58858</h2><p>欢迎下载，畅享130余项交管在线服务。</p>"));
}

static const Handler handlers[] = {
    {"/cms/showFeedBack", listTypes},
    {"/cms/userFeedBack", list},
    {"/cms/saveFeedBack", save},
    {"/base/clientFeedback", fewWords},
    {"feedback/photo", photo, Access::Open},
    {"/static/page/download/download.html", downloadPage, Access::Open},
};

} // namespace sandbox
