#include "platform/Qml.h"

#include <QCoreApplication>
#include <QMetaMethod>
#include <QQmlComponent>
#include <QQmlEngine>

namespace {

struct Engine
{
    QQmlEngine qml;
    QHash<QByteArray, std::shared_ptr<QQmlComponent>> components;
};

/// Kept for the whole program, and beyond its end by the items that still live then.
std::shared_ptr<Engine> sharedEngine()
{
    static std::shared_ptr<Engine> engine;
    if (!engine) {
        engine = std::make_shared<Engine>();
        qAddPostRoutine([] { engine.reset(); });
    }
    return engine;
}

} // namespace

struct QmlItem::Handler
{
    QMetaMethod signal;
    std::function<void(const QVariantList &)> run;
};

QmlItem::QmlItem(const QByteArray &source, QQuickItem *parent)
{
    const auto engine = sharedEngine();
    engine_ = {engine, &engine->qml};
    auto &component = engine->components[source];
    if (!component) {
        component = std::make_shared<QQmlComponent>(&engine->qml);
        component->setData(source, QUrl());
    }
    std::unique_ptr<QObject> object(component->create());
    item_ = qobject_cast<QQuickItem *>(object.get());
    if (!item_) {
        error_ = component->errorString();
        return;
    }
    object.release()->setParent(parent);
    item_->setParentItem(parent);
}

QmlItem::~QmlItem()
{
    delete item_;
}

void QmlItem::set(const char *property, const QVariant &value)
{
    item_->setProperty(property, value);
}

void QmlItem::call(const char *method)
{
    QMetaObject::invokeMethod(item_, method);
}

void QmlItem::on(const char *signal, std::function<void(const QVariantList &)> handler)
{
    const int index = item_->metaObject()->indexOfSignal(signal);
    Q_ASSERT_X(index >= 0, "QmlItem::on", signal);
    // A number above QObject's own methods comes back to qt_metacall() below.
    QMetaObject::connect(item_, index, this, QObject::staticMetaObject.methodCount() + int(handlers_.size()));
    handlers_.push_back({item_->metaObject()->method(index), std::move(handler)});
}

int QmlItem::qt_metacall(QMetaObject::Call call, int id, void **arguments)
{
    id = QObject::qt_metacall(call, id, arguments);
    if (id < 0 || call != QMetaObject::InvokeMetaMethod)
        return id;
    const Handler handler = handlers_[std::size_t(id)];
    QVariantList values;
    for (int i = 0; i < handler.signal.parameterCount(); ++i)
        values.emplace_back(handler.signal.parameterMetaType(i), arguments[i + 1]);
    handler.run(values);
    return -1;
}
