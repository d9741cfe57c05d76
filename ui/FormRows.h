// The rows of which forms are made. Their texts begin in one column, so that they can stand below one another in any
// order; each knows its height.
#pragma once

#include "platform/TableCell.h"
#include "platform/TextField.h"
#include "platform/TextView.h"

/// What all of them have in common: a title at the left.
class TitledRow : public TableCell
{
public:
    explicit TitledRow(const QString &title = {}, CellStyle style = CellStyle::Default);

protected:
    /// Where the rest of the row stands: in the column of all rows, or after a longer title.
    QRectF roomBesideTitle() const;
    bool hasTitle() const { return !title_->text().isEmpty(); }

private:
    std::shared_ptr<Label> title_;
};

/// What a field is for decides its keyboard, how long it gets, and whether it hides what is typed.
enum class FieldKind { Text, IdentityNumber, PhoneNumber, Password, PlateNumber };

/// A title and a field. setAccessoryView() puts something at the field's right.
class FieldRow : public TitledRow
{
public:
    explicit FieldRow(const QString &title, const QString &placeholder = {}, FieldKind kind = FieldKind::Text);
    /// With a field that has rules of its own.
    FieldRow(const QString &title, std::shared_ptr<TextField> field);

    const std::shared_ptr<TextField> &field() const { return field_; }
    QString text() const { return field_->text(); }
    /// A button at its right shows the picture, which tells where to find what is asked for.
    void setHelp(const QString &picture);

protected:
    void layoutSubviews() override;

private:
    std::shared_ptr<TextField> field_;
};

/// A title and a value, over as many lines as the value needs.
class ValueRow : public TitledRow
{
public:
    explicit ValueRow(const QString &title = {}, const QString &value = {});

    /// The row shows that it leads on, and a tap runs the action.
    void onChoose(std::function<void()> action);
    /// A tap lists the texts, under the row's own title unless another is given, and the chosen one becomes the value.
    void offer(const QStringList &texts, std::function<void(int index)> chosen = {}, const QString &title = {});

    void setTitle(const QString &title) { textLabel()->setText(title); }
    QString value();
    void setValue(const QString &value);
    void setValueColor(const QColor &color) { detailLabel()->setTextColor(color); }
    /// States on coloured tags, in place of a value.
    void setTags(const QStringList &texts, const QColor &color);

    QSizeF sizeThatFits(const QSizeF &available) const override;
};

/// Several lines to type, beside a title if there is one. The row grows with them. setAccessoryView() puts something at
/// their right.
class TextRow : public TitledRow
{
public:
    /// No limit for 0 characters.
    explicit TextRow(const QString &placeholder, int limit = 0, qreal leastHeight = 44);

    void setTitle(const QString &title) { textLabel()->setText(title); }
    const std::shared_ptr<TextView> &field() const { return field_; }
    QString text() const { return field_->text(); }
    QSizeF sizeThatFits(const QSizeF &available) const override;

protected:
    void layoutSubviews() override;

private:
    class GrowingText;
    qreal textLeft() const;
    qreal textRight(qreal rowWidth) const;

    qreal leastHeight_;
    std::shared_ptr<TextView> field_;
};

enum class TickLook { Box, Circle };

/// A tick and the text that it stands for. A tap anywhere on the row turns it.
class TickRow : public TableCell
{
public:
    explicit TickRow(const QString &text, bool ticked = false, TickLook look = TickLook::Box);

    bool isTicked() const { return ticked_; }
    void setTicked(bool ticked);
    /// Only a person's tap is reported. Of several circles the screen keeps one ticked.
    void onTick(std::function<void(bool ticked)> action) { tick_ = std::move(action); }

private:
    TickLook look_;
    bool ticked_;
    std::function<void(bool)> tick_;
};
