#pragma once

#include <QtCore/QJsonArray>
#include <QtCore/QJsonDocument>
#include <QtCore/QJsonObject>
#include <QtCore/QMap>
#include <QtCore/QString>

#include <boost/describe.hpp>
#include <boost/mp11.hpp>

#include <memory>
#include <optional>
#include <utility>

// Records to JSON and back. A record is a plain struct, described once, in one line below it:
//
//     struct Outlet
//     {
//         QString wdmc, wddz;
//         std::optional<int> jl;
//         QList<Business> yw;
//         bool folded = false; // not described: stays on the device
//     };
//     BOOST_DESCRIBE_STRUCT(Outlet, (), (wdmc, wddz, jl, yw))
//
// Writing leaves out what was never set: a null text, an empty list, an empty optional or pointer, a record with
// nothing set. An empty text is sent; so is an empty list or record inside an optional.
// Reading is as lenient as servers are careless: members may be missing, null, unknown or of another type; numbers
// become texts and texts numbers where the record asks for them, and what makes no sense leaves the field as it was.

template<class T>
concept Record = boost::describe::has_describe_members<T>::value;

template<Record T>
QJsonObject toJson(const T &record);
template<class T>
T fromJson(const QJsonValue &json);

namespace json {

template<class T, template<class...> class Template>
constexpr bool isA = false;
template<class... Args, template<class...> class Template>
constexpr bool isA<Template<Args...>, Template> = true;

template<class T>
concept Holder = isA<T, std::optional> || isA<T, std::shared_ptr>;
template<class T>
concept AnyJson = std::same_as<T, QJsonValue> || std::same_as<T, QJsonObject> || std::same_as<T, QJsonArray>;

template<class T>
using Fields = boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_inherited>;

// What a server sent. Nothing when it is no JSON, or more of it than a phone could show without a halt.
std::optional<QJsonValue> parse(const QByteArray &text);

// Servers write null, an empty text, list or object in place of data that they don't have.
bool saysNothing(const QJsonValue &value);

QString text(const QJsonValue &value); // null when the value is no text, number or truth value
std::optional<double> number(const QJsonValue &value);
std::optional<qint64> whole(const QJsonValue &value); // cuts fractions off

template<class T>
std::optional<T> scalar(const QJsonValue &json)
{
    if constexpr (std::same_as<T, QString>) {
        QString read = text(json);
        return read.isNull() ? std::nullopt : std::optional(std::move(read));
    } else if constexpr (std::same_as<T, QJsonValue>) {
        return json;
    } else if constexpr (std::same_as<T, QJsonObject>) {
        return json.isObject() ? std::optional(json.toObject()) : std::nullopt;
    } else if constexpr (std::same_as<T, QJsonArray>) {
        return json.isArray() ? std::optional(json.toArray()) : std::nullopt;
    } else if constexpr (std::same_as<T, bool>) {
        return json.isBool() ? json.toBool() : json.toString() == u"true" || whole(json).value_or(0) != 0;
    } else if constexpr (std::floating_point<T>) {
        return number(json);
    } else {
        static_assert(std::integral<T>, "a field is a text, a number, JSON, a record, or a list, map, optional or "
                                        "pointer of these");
        const auto read = whole(json);
        return read && std::in_range<T>(*read) ? std::optional(T(*read)) : std::nullopt;
    }
}

template<class T, template<class...> class List, class... Field>
bool anySet(const T &record, List<Field...>);

template<class T>
bool isSet(const T &value)
{
    if constexpr (std::same_as<T, QString>)
        return !value.isNull();
    else if constexpr (Holder<T>)
        return bool(value);
    else if constexpr (isA<T, QList> || isA<T, QMap>)
        return !value.isEmpty();
    else if constexpr (Record<T>)
        return anySet(value, Fields<T>());
    else if constexpr (std::same_as<T, QJsonValue>)
        return !value.isNull() && !value.isUndefined();
    else if constexpr (AnyJson<T>)
        return !value.isEmpty();
    else
        return true;
}

template<class T, template<class...> class List, class... Field>
bool anySet(const T &record, List<Field...>)
{
    return (isSet(record.*Field::pointer) || ...);
}

template<class T>
QJsonValue write(const T &value)
{
    if constexpr (Record<T>) {
        return toJson(value);
    } else if constexpr (Holder<T>) {
        return value ? write(*value) : QJsonValue();
    } else if constexpr (isA<T, QList>) {
        QJsonArray array;
        for (const auto &element : value)
            array.append(write(element));
        return array;
    } else if constexpr (isA<T, QMap>) {
        QJsonObject object;
        for (const auto &[key, element] : value.asKeyValueRange())
            object.insert(key, write(element));
        return object;
    } else if constexpr (std::integral<T> && !std::same_as<T, bool>) {
        return qint64(value);
    } else {
        return value;
    }
}

// Whether the value made sense; otherwise the field stays as it was.
template<class T>
bool read(const QJsonValue &json, T &value)
{
    if constexpr (Record<T>) {
        const QJsonObject object = json.toObject();
        boost::mp11::mp_for_each<Fields<T>>([&](auto field) {
            const QJsonValue member = object.value(QLatin1StringView(field.name));
            if (!member.isNull() && !member.isUndefined())
                read(member, value.*field.pointer);
        });
        return json.isObject();
    } else if constexpr (isA<T, std::optional> || isA<T, std::shared_ptr>) {
        std::remove_cvref_t<decltype(*value)> inner{};
        if (!read(json, inner))
            return false;
        if constexpr (isA<T, std::optional>)
            value = std::move(inner);
        else
            value = std::make_shared<typename T::element_type>(std::move(inner));
        return true;
    } else if constexpr (isA<T, QList>) {
        const QJsonArray array = json.toArray();
        value.clear();
        value.reserve(array.size());
        for (const QJsonValue element : array)
            if (!read(element, value.emplaceBack()))
                value.removeLast();
        return json.isArray();
    } else if constexpr (isA<T, QMap>) {
        const QJsonObject object = json.toObject();
        for (auto member = object.begin(); member != object.end(); ++member)
            read(member.value(), value[member.key()]);
        return json.isObject();
    } else {
        auto plain = scalar<T>(json);
        if (plain)
            value = std::move(*plain);
        return plain.has_value();
    }
}

} // namespace json

template<Record T>
QJsonObject toJson(const T &record)
{
    QJsonObject object;
    boost::mp11::mp_for_each<json::Fields<T>>([&](auto field) {
        if (const auto &value = record.*field.pointer; json::isSet(value))
            object.insert(QLatin1StringView(field.name), json::write(value));
    });
    return object;
}

template<class T>
T fromJson(const QJsonValue &json)
{
    T value{};
    json::read(json, value);
    return value;
}

template<Record T>
QString jsonText(const T &record)
{
    return QString::fromUtf8(QJsonDocument(toJson(record)).toJson(QJsonDocument::Compact));
}
