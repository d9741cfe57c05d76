#pragma once

#include "platform/Movement.h"
#include "platform/View.h"

#include <QStringList>

/// A list of texts on a wheel that a person turns until the wanted one stands in the middle.
class Wheel : public View
{
public:
    explicit Wheel(const QRectF &frame = {}, const QStringList &texts = {});

    void setTexts(const QStringList &texts);
    int index() const { return index_; }
    void setIndex(int index, bool animated = false);
    /// Rows outside are grey, and the wheel turns back from them.
    void setAllowed(int first, int last);
    /// Only a person's turn is reported, as soon as it is clear where the wheel will rest.
    void onChange(std::function<void(int index)> action) { change_ = std::move(action); }

    bool scrollBy(const QPointF &points) override;
    void touchBegan(const Touch &) override {}
    void touchMoved(const Touch &) override {}
    void touchEnded(const Touch &touch) override;
    void touchCancelled() override {}
    QString readableText() const override { return texts_.value(index_); }

protected:
    void draw(QPainter &painter) override;
    bool isControl() const override { return true; }

private:
    void turn(const Pan &pan);
    void choose(int index);
    int allowed(int index) const;
    void moveTo(qreal position);

    QStringList texts_;
    int index_ = 0, first_ = 0, last_ = 1 << 30;
    qreal position_ = 0; // in rows; between two of them while the wheel turns
    qreal grabbed_ = 0, scrolled_ = 0;
    Movement turning_;
    std::function<void(int)> change_;
};
