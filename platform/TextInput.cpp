#include "platform/TextInput.h"

#include "platform/Qml.h"

#include <QFontMetricsF>
#include <QGuiApplication>
#include <QInputMethod>

namespace {

constexpr char commonParts[] = R"(
    id: input
    property int returnKey
    EnterKey.type: returnKey
    activeFocusOnPress: false // a finger that scrolls the form opens no keyboard
    selectByMouse: true
    selectionColor: "#b3d4fc"
    selectedTextColor: color
    property real cursorScale: 1
    cursorDelegate: Rectangle {
        id: cursor
        width: 2
        transform: Scale { origin.y: cursor.height / 2; yScale: input.cursorScale }
        color: "#426bf2"
        visible: input.cursorVisible && lit
        property bool lit: true
        Timer { interval: 500; repeat: true; running: input.cursorVisible; onTriggered: cursor.lit = !cursor.lit }
    }
})";

struct Edit
{
    TextRange range;
    QString replacement;
};

/// What a person did to turn one text into the other. The cursor stands behind what was typed: it tells which
/// of several equal letters is the new one.
Edit editBetween(const QString &before, const QString &after, int cursor)
{
    const QStringView rest = QStringView(after).mid(cursor);
    const int end = before.endsWith(rest) ? int(rest.size()) : 0;
    const int longest = int(qMin(before.size(), after.size())) - end;
    int start = 0;
    while (start < longest && before[start] == after[start])
        ++start;
    return {{start, int(before.size()) - end - start}, after.mid(start, after.size() - end - start)};
}

Qt::InputMethodHints hintsOf(Keyboard keyboard)
{
    switch (keyboard) {
    case Keyboard::Default:
        return Qt::ImhNone;
    case Keyboard::Ascii:
        return Qt::ImhLatinOnly | Qt::ImhNoPredictiveText;
    case Keyboard::NumberPad:
        return Qt::ImhDigitsOnly;
    case Keyboard::PhonePad:
        return Qt::ImhDialableCharactersOnly;
    case Keyboard::NumbersAndPunctuation:
        return Qt::ImhPreferNumbers;
    case Keyboard::Email:
        return Qt::ImhEmailCharactersOnly;
    case Keyboard::Url:
        return Qt::ImhUrlCharactersOnly;
    }
    return Qt::ImhNone;
}

Qt::InputMethodHints hintsOf(Capitals capitals)
{
    switch (capitals) {
    case Capitals::None:
        return Qt::ImhNoAutoUppercase;
    case Capitals::Sentences:
        return Qt::ImhNone;
    case Capitals::AllCharacters:
        return Qt::ImhPreferUppercase;
    }
    return Qt::ImhNone;
}

Qt::EnterKeyType enterKey(ReturnKey key)
{
    switch (key) {
    case ReturnKey::Default:
        return Qt::EnterKeyDefault;
    case ReturnKey::Done:
        return Qt::EnterKeyDone;
    case ReturnKey::Search:
        return Qt::EnterKeySearch;
    case ReturnKey::Next:
        return Qt::EnterKeyNext;
    case ReturnKey::Go:
        return Qt::EnterKeyGo;
    case ReturnKey::Send:
        return Qt::EnterKeySend;
    }
    return Qt::EnterKeyDefault;
}

void run(std::function<void()> action)
{
    if (action)
        action();
}

} // namespace

TextInput::TextInput(const QRectF &frame, const QByteArray &qmlType)
    : Control(frame), input_(std::make_unique<QmlItem>("import QtQuick\n" + qmlType + commonParts, item()))
{
    if (!input_->item())
        qFatal("No text input: %s", qPrintable(input_->error()));
    input_->on("textChanged()", [this](const auto &) { acceptEdit(); });
    input_->on("preeditTextChanged()", [this](const auto &) { setNeedsDisplay(); });
    input_->on("focusChanged(bool)", [this](const auto &) { focusChanged(); });
    setFont(systemFont(17));
    setNeedsDisplay();
}

TextInput::~TextInput() = default;

QColor TextInput::placeholderColor()
{
    return {0xc7, 0xc7, 0xcd};
}

void TextInput::setText(const QString &text)
{
    text_ = text;
    apply(text, int(text.size()));
}

void TextInput::apply(const QString &text, int cursor)
{
    applying_ = true;
    if (input_->get<QString>("text") != text)
        input_->set("text", text);
    const int place = qMin(cursor, int(text.size()));
    if (input_->get<int>("cursorPosition") != place) // even where it stands, it would end a composition
        input_->set("cursorPosition", place);
    applying_ = false;
    editingChanged();
    setNeedsDisplay();
}

/// A phone's number pad has nothing else, where a desktop's keyboard has all. A paste is taken as it is.
static bool hasKey(Keyboard keyboard, const QString &typed)
{
    return keyboard != Keyboard::NumberPad || typed.size() != 1 || (typed[0] >= u'0' && typed[0] <= u'9');
}

void TextInput::acceptEdit()
{
    const QString after = input_->get<QString>("text");
    if (applying_ || after == text_)
        return;
    const int cursor = input_->get<int>("cursorPosition");
    Edit edit = editBetween(text_, after, cursor);
    // One character is a key, which the phone's keyboard would have shown as a capital; more is a paste.
    if (capitals_ == Capitals::AllCharacters && edit.replacement.size() == 1)
        edit.replacement = edit.replacement.toUpper();

    const auto kept = text_.size() - edit.range.length, added = edit.replacement.size();
    const bool fits = typingLimit_ <= 0 || added == 0 || kept + (limitsPastes_ ? added : 1) <= typingLimit_;
    const auto allows = allows_;
    const QString before = text_;
    const bool allowed =
        fits && hasKey(keyboard_, edit.replacement) && (!allows || allows(edit.range, edit.replacement));
    // The veto may have set a text of its own, which then stays.
    if (text_ != before)
        return;
    if (!allowed)
        return apply(text_, edit.range.start + edit.range.length);
    text_.replace(edit.range.start, edit.range.length, edit.replacement);
    apply(text_, cursor);
    reportChange();
}

void TextInput::reportChange()
{
    run(change_);
}

void TextInput::setPlaceholder(const QString &placeholder)
{
    placeholder_ = placeholder;
    setNeedsDisplay();
}

bool TextInput::showsPlaceholder() const
{
    return text_.isEmpty() && input_->get<QString>("preeditText").isEmpty();
}

void TextInput::setFont(const QFont &font)
{
    font_ = font;
    input_->set("font", font);
    setNeedsLayout();
    setNeedsDisplay();
}

qreal TextInput::lineOffset(const QFont &font)
{
    return QFontMetricsF(font).ascent() - baselineOf(font);
}

void TextInput::setTextColor(const QColor &color)
{
    input_->set("color", color);
}

void TextInput::setTextInsets(const QMarginsF &insets)
{
    textInsets_ = insets;
    setNeedsLayout();
    setNeedsDisplay();
}

void TextInput::setKeyboard(Keyboard keyboard)
{
    keyboard_ = keyboard;
    updateHints();
}

void TextInput::setCapitals(Capitals capitals)
{
    capitals_ = capitals;
    updateHints();
}

void TextInput::updateHints()
{
    input_->set("inputMethodHints", QVariant::fromValue(hintsOf(keyboard_) | hintsOf(capitals_)));
}

void TextInput::setReturnKey(ReturnKey key)
{
    input_->set("returnKey", int(enterKey(key)));
}

void TextInput::becomeFirstResponder()
{
    wantsKeyboard_ = !item()->window();
    if (wantsKeyboard_ || !isEnabled())
        return;
    (*input_)->forceActiveFocus();
    QGuiApplication::inputMethod()->show();
}

void TextInput::resignFirstResponder()
{
    wantsKeyboard_ = false;
    (*input_)->setFocus(false);
}

void TextInput::movedToWindow()
{
    if (wantsKeyboard_)
        becomeFirstResponder();
}

void TextInput::focusChanged()
{
    // Not the active focus: an app behind another one still has its keyboard when it comes back.
    const bool editing = (*input_)->hasFocus();
    if (std::exchange(editing_, editing) == editing)
        return;
    editingChanged();
    run(editing ? begin_ : end_);
}

void TextInput::stateChanged()
{
    input_->set("readOnly", !isEnabled());
    if (!isEnabled())
        resignFirstResponder();
    setNeedsDisplay();
}

void TextInput::touchEnded(const Touch &touch)
{
    if (bounds().contains(touch.locationIn(*this)))
        becomeFirstResponder();
}
