#include "sandbox/Handler.h"

namespace sandbox {

static QHash<QString, const Handler *> &table()
{
    static QHash<QString, const Handler *> handlers;
    return handlers;
}

Handler::Handler(const QString &path, Function function, Access who) : answer(std::move(function)), access(who)
{
    if (table().contains(path))
        qFatal("two handlers for %s", qPrintable(path));
    table().insert(path, this);
}

const Handler *Handler::find(const QString &path)
{
    return table().value(path);
}

Answer Answer::refusal(const QString &code, const QString &message)
{
    Answer answer;
    answer.code = code;
    answer.message = message;
    return answer;
}

Answer Answer::picture(const QByteArray &bytes)
{
    return file(QByteArray(5, '\0') + bytes);
}

Answer Answer::page(const QString &html)
{
    return file(html.toUtf8());
}

Answer Answer::file(const QByteArray &bytes)
{
    Answer answer;
    answer.raw = bytes;
    return answer;
}

Answer refused(const QString &why)
{
    return Answer::refusal("B100001", why);
}

Answer wrongCode()
{
    return Answer::refusal("B100002", "验证码错误");
}

Answer nothingFound()
{
    return Answer::refusal("C100008", "没有查询到相关数据");
}

QString phonePage(const QString &body)
{
    return "<!doctype html><meta name='viewport' content='width=device-width'>"
           "<body style='margin:16px;font:16px/1.7 sans-serif;color:#333'>" +
           body + "</body>";
}

} // namespace sandbox
