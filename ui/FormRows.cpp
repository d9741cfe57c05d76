#include "ui/FormRows.h"

#include "platform/Button.h"
#include "platform/ListView.h"
#include "platform/Window.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"
#include "ui/TagList.h"
#include "ui/Text.h"
#include "ui/UIPopoverListView.h"
#include "ui/UIPresentModalViewController.h"

namespace {

/// Around the text of a row that is nothing else. The text itself keeps its inset from its edges.
constexpr qreal textSide = 10, textTop = 7, textInset = 5;

struct FieldRules
{
    Keyboard keyboard = Keyboard::Default;
    Capitals capitals = Capitals::None;
    int limit = 0;
    bool secret = false;
};

FieldRules rulesOf(FieldKind kind)
{
    switch (kind) {
    case FieldKind::Text:
        return {};
    case FieldKind::IdentityNumber:
        return {.keyboard = Keyboard::Ascii, .capitals = Capitals::AllCharacters, .limit = 18};
    case FieldKind::PhoneNumber:
        return {.keyboard = Keyboard::NumberPad, .limit = 11};
    case FieldKind::Password:
        return {.keyboard = Keyboard::Ascii, .limit = 16, .secret = true};
    case FieldKind::PlateNumber:
        return {.keyboard = Keyboard::Ascii, .capitals = Capitals::AllCharacters, .limit = 7};
    }
    Q_UNREACHABLE();
}

} // namespace

TitledRow::TitledRow(const QString &title, CellStyle style) : TableCell(style), title_(textLabel())
{
    setSelectionStyle(SelectionStyle::None);
    title_->setText(title);
    title_->setFont(systemFont(15));
    title_->setTextColor(darkBlackColor());
}

QRectF TitledRow::roomBesideTitle() const
{
    constexpr qreal gap = 10;
    const qreal title = margin + title_->sizeThatFits({1e6, 1e6}).width() + gap;
    const qreal left = qMax(DesignScale::ofScreen().x(100), title);
    const qreal right = accessoryView() ? contentRight(width()) : width() - margin;
    return {left, 0, qMax(0.0, right - left), height()};
}

FieldRow::FieldRow(const QString &title, const QString &placeholder, FieldKind kind)
    : FieldRow(title, make<TextField>(QRectF(), placeholder))
{
    const FieldRules rules = rulesOf(kind);
    field_->setKeyboard(rules.keyboard);
    field_->setCapitals(rules.capitals);
    field_->setTypingLimit(rules.limit);
    field_->setSecure(rules.secret);
    if (rules.capitals == Capitals::AllCharacters)
        // What was pasted may still have small letters.
        field_->onEnd([field = field_.get()] { field->setText(field->text().toUpper()); });
}

FieldRow::FieldRow(const QString &title, std::shared_ptr<TextField> field) : TitledRow(title), field_(std::move(field))
{
    contentView()->addSubview(field_);
    field_->setFont(systemFont(16));
    field_->setTextColor(midBlackColor());
    field_->setClearButton(true);
    field_->setReturnKey(ReturnKey::Done);
}

void FieldRow::layoutSubviews()
{
    TitledRow::layoutSubviews();
    field_->setFrame(roomBesideTitle());
}

void FieldRow::setHelp(const QString &picture)
{
    const auto button = make<Button>(QRectF(0, 0, 30, 44), QString(), [this, picture] {
        endEditing();
        showWithContentView(make<ImageView>(Image::named(picture)));
    });
    button->setImage(Image::named("register_help"));
    setAccessoryView(button);
}

ValueRow::ValueRow(const QString &title, const QString &value) : TitledRow(title, CellStyle::Value)
{
    detailLabel()->setFont(systemFont(16));
    detailLabel()->setTextColor(midBlackColor());
    detailLabel()->setMaxLines(0);
    setValue(value);
}

void ValueRow::onChoose(std::function<void()> action)
{
    setAccessory(Accessory::Disclosure);
    setSelectionStyle(SelectionStyle::Gray);
    onTap([this, action = std::move(action)] {
        if (Window *shown = window())
            shown->endEditing();
        action();
    });
}

void ValueRow::offer(const QStringList &texts, std::function<void(int)> chosen, const QString &title)
{
    onChoose([=, this] {
        const auto choose = [=, this, row = weak_from_this()](int index) {
            if (!row.lock())
                return;
            setValue(texts[index]);
            if (list())
                list()->update();
            if (chosen)
                chosen(index);
        };
        chooseFrom(title.isEmpty() ? textLabel()->text() : title, texts, value(), choose);
    });
}

QString ValueRow::value()
{
    return detailLabel()->text();
}

void ValueRow::setValue(const QString &value)
{
    detailLabel()->setText(filterValidStr(value));
}

void ValueRow::setTags(const QStringList &texts, const QColor &color)
{
    const auto tags = make<TagList>(QRectF(0, 0, DesignScale::ofScreen().x(190), 0));
    tags->setTags(texts, color);
    tags->sizeToFit();
    setAccessoryView(tags);
}

QSizeF ValueRow::sizeThatFits(const QSizeF &available) const
{
    constexpr qreal above = 11;
    const qreal accessory = accessoryView() ? accessoryView()->height() + 2 * above : 0;
    return {available.width(), qMax(accessory, TitledRow::sizeThatFits(available).height())};
}

class TextRow::GrowingText : public TextView
{
public:
    GrowingText(TextRow &row, const QString &placeholder) : TextView({}, placeholder), row_(row) {}

protected:
    void editingChanged() override
    {
        TextView::editingChanged();
        ListView *const list = row_.list();
        if (list && row_.height() != qRound(row_.sizeThatFits(row_.frame().size()).height()))
            list->update();
    }

private:
    TextRow &row_;
};

TextRow::TextRow(const QString &placeholder, int limit, qreal leastHeight)
    : leastHeight_(leastHeight), field_(contentView()->add<GrowingText>(*this, placeholder))
{
    setSelectionStyle(SelectionStyle::None);
    field_->setFont(systemFont(16));
    field_->setTextColor(midBlackColor());
    field_->setTypingLimit(limit);
}

QSizeF TextRow::sizeThatFits(const QSizeF &available) const
{
    const qreal text = field_->sizeThatFits({textRight(available.width()) - textLeft(), 1e6}).height();
    return {available.width(), qMax(leastHeight_, text + 2 * textTop)};
}

void TextRow::layoutSubviews()
{
    TitledRow::layoutSubviews();
    const qreal wide = textRight(width()) - textLeft();
    const qreal spare = height() - field_->sizeThatFits({wide, 1e6}).height();
    const qreal top = hasTitle() ? qMax(textTop, spare / 2) : textTop; // a single line stands beside its title
    field_->setFrame({textLeft(), top, wide, height() - top - textTop});
}

qreal TextRow::textLeft() const
{
    return hasTitle() ? roomBesideTitle().left() - textInset : textSide;
}

qreal TextRow::textRight(qreal rowWidth) const
{
    return accessoryView() ? contentRight(rowWidth) : rowWidth - textSide;
}

TickRow::TickRow(const QString &text, bool ticked, TickLook look) : look_(look)
{
    setSelectionStyle(SelectionStyle::None);
    textLabel()->setText(text);
    textLabel()->setFont(systemFont(14));
    textLabel()->setTextColor(darkBlackColor());
    textLabel()->setMaxLines(0);
    setTicked(ticked);
    onTap([this] {
        setTicked(!ticked_);
        if (const auto action = tick_)
            action(ticked_);
    });
}

void TickRow::setTicked(bool ticked)
{
    static constexpr const char *pictures[][2] = {{"icon_choose_before", "icon_choose"},
                                                  {"registe_normal", "registe_select"}};
    ticked_ = ticked;
    imageView()->setImage(Image::named(pictures[int(look_)][ticked]));
}
