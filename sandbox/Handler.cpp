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
    Answer answer;
    answer.raw = QByteArray(5, '\0') + bytes;
    return answer;
}

Answer Answer::page(const QString &html)
{
    Answer answer;
    answer.raw = html.toUtf8();
    return answer;
}

} // namespace sandbox
