#pragma once

#include "core/Json.h"
#include "core/Packet.h"

#include <any>
#include <typeindex>

// The local platform answers each path with one handler, registered beside its sample data:
//
//     static Answer outlets(Call &call)
//     {
//         return toJson(call.state<Outlets>().of(call.data["fzjg"].toString()));
//     }
//     static const Handler handler("/outlet/list", outlets);
//
// A file in sandbox/handlers/ is all it takes.
namespace sandbox {

// What this server remembers: one value of each kind, made with its sample data at the first question for it.
class Memory
{
public:
    template<class State>
    State &of()
    {
        std::any &value = values_[typeid(State)];
        if (!value.has_value())
            value.emplace<State>();
        return *std::any_cast<State>(&value);
    }

private:
    std::map<std::type_index, std::any> values_;
};

struct Call
{
    QString path;
    QString user;        // signed in, or empty
    QString host;        // the address that the request came to, with its port
    QString provinceUrl; // the one province's server
    QJsonObject ticket;  // page, size, yzm, gnid ...
    QJsonObject data;    // the request's model; the query of a GET
    QList<FileBlock> files;
    QString visitor; // the same for every request of one running app
    Memory *memory = nullptr;

    template<class State>
    State &state() const
    {
        return memory->of<State>();
    }
    template<Record Model>
    Model model() const
    {
        return fromJson<Model>(data);
    }
    QString text(const char *field) const { return json::text(data[QLatin1StringView(field)]); }

    // The part of a list that the ticket's page and size ask for. Pages count from 1; 0 is the first too.
    // Within another object, json::write() makes an array of it.
    template<class T>
    QList<T> paged(const QList<T> &all) const
    {
        const int size = ticket["size"].toString().toInt(), page = qMax(1, ticket["page"].toString().toInt());
        return size > 0 ? all.mid(qsizetype(page - 1) * size, size) : all;
    }

    // Which issuing office the ticket names.
    QString office() const { return json::text(ticket["businessTypeFzjg"]); }
    // Every SMS of this platform says 123456.
    bool hasSmsCode() const { return ticket["yzm"].toString() == u"123456"; }
};

struct Answer
{
    QString code = "C100000";
    QString message = {};
    QJsonValue data = QJsonValue::Undefined;
    QByteArray raw = {};      // instead of the JSON answer
    QString sessionId = {};   // a new session begins
    bool endsSession = false; // the one that asked
    QJsonObject members = {}; // beside code, message and data

    Answer() = default;
    Answer(const QJsonValue &value) : data(value) {}
    Answer(const QJsonObject &value) : data(value) {}
    Answer(const QJsonArray &value) : data(value) {}
    template<Record T>
    Answer(const T &record) : data(toJson(record))
    {
    }
    template<Record T>
    Answer(const QList<T> &records) : data(json::write(records))
    {
    }

    static Answer refusal(const QString &code, const QString &message);
    static Answer picture(const QByteArray &bytes); // behind the five bytes that precede the platform's pictures
    static Answer page(const QString &html);
    static Answer file(const QByteArray &bytes); // as they are
};

// What many handlers say.
Answer refused(const QString &why);
Answer wrongCode(); // of an SMS or a picture
Answer nothingFound();
// HTML as wide as a phone.
QString phonePage(const QString &body);

enum class Access { SignedIn, Open };

struct Handler
{
    using Function = std::function<Answer(Call &call)>;

    Handler(const QString &path, Function function, Access access = Access::SignedIn);

    static const Handler *find(const QString &path);

    Function answer;
    Access access;
};

} // namespace sandbox
