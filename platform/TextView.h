#pragma once

#include "platform/TextInput.h"

/// Text over several lines. It scrolls inside its frame; a screen that wants it to grow asks sizeThatFits() in
/// onChange(). The line that is being written stays in sight, where a list around it has to scroll for that too.
/// A typed line break comes to onEdit() as "\n".
class TextView : public TextInput
{
public:
    explicit TextView(const QRectF &frame = {}, const QString &placeholder = {});

    QSizeF sizeThatFits(const QSizeF &available) const override;
    bool scrollBy(const QPointF &points) override;

protected:
    void draw(QPainter &painter) override;
    void layoutSubviews() override;
    void editingChanged() override;

private:
    QRectF textRoom() const { return bounds().marginsRemoved(textInsets()); }
    qreal mostScrolled() const;
    void scrollTo(qreal offset);
    void showCursor();

    qreal scrolled_ = 0, laidOutHeight_ = 0;
};
