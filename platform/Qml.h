#pragma once

#include <QQuickItem>
#include <QVariantList>

#include <functional>
#include <memory>
#include <vector>

class QQmlEngine;

/// One of Qt's own QML types inside a view. Only this room knows it.
/// It never calls back after its end, so a view that owns one may capture itself.
class QmlItem : private QObject
{
public:
    /// The source is a whole QML document. Where it can't be loaded there is no item, and error() says why.
    QmlItem(const QByteArray &source, QQuickItem *parent);
    ~QmlItem() override;

    QQuickItem *operator->() const { return item_; }
    QQuickItem *item() const { return item_; }
    const QString &error() const { return error_; }

    template<class Value>
    Value get(const char *property) const
    {
        return item_->QObject::property(property).template value<Value>();
    }
    void set(const char *property, const QVariant &value);
    void call(const char *method);
    /// Runs the handler, with the arguments, at every emission of a signal such as "textChanged()".
    void on(const char *signal, std::function<void(const QVariantList &)> handler);

private:
    struct Handler;
    int qt_metacall(QMetaObject::Call call, int id, void **arguments) override;

    std::shared_ptr<QQmlEngine> engine_;
    std::vector<Handler> handlers_;
    QQuickItem *item_ = nullptr;
    QString error_;
};
