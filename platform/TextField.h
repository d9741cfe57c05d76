#pragma once

#include "platform/TextInput.h"

class Button;

/// One line that a person fills in. It has no border of its own; setBorder() and setCornerRadius() give one.
class TextField : public TextInput
{
public:
    explicit TextField(const QRectF &frame = {}, const QString &placeholder = {});
    ~TextField() override;

    /// Shows dots in place of the text. May change while somebody types. Who comes back to it writes it anew: nobody
    /// can mend what he can't read.
    void setSecure(bool secure);
    /// Offers to empty the field while somebody edits it.
    void setClearButton(bool shown);
    void setAlignment(Qt::Alignment horizontal);
    /// Always shown at the edge, at its own size; the text begins or ends beside it.
    void setLeftView(std::shared_ptr<View> view);
    void setRightView(std::shared_ptr<View> view, const QPointF &offset = {});

    /// In place of closing the keyboard, which the return key does by itself.
    void onReturn(std::function<void()> action) { return_ = std::move(action); }

    QString readableText() const override;

protected:
    void draw(QPainter &painter) override;
    void layoutSubviews() override;
    void editingChanged() override;
    void touchEnded(const Touch &touch) override;

private:
    bool offersClearing() const;
    void clear();
    QRectF textRoom() const;
    void replaceSide(std::shared_ptr<View> &side, std::shared_ptr<View> view);

    std::shared_ptr<View> left_, right_;
    std::shared_ptr<Button> clear_;
    QPointF rightOffset_;
    Qt::Alignment alignment_ = Qt::AlignLeft;
    bool secure_ = false;
    std::function<void()> return_;
};
