#pragma once

#include "platform/Control.h"
#include "platform/TextLayout.h"

#include <QMarginsF>

class QmlItem;

enum class Keyboard { Default, Ascii, NumberPad, PhonePad, NumbersAndPunctuation, Email, Url };
enum class Capitals { None, Sentences, AllCharacters };
enum class ReturnKey { Default, Done, Search, Next, Go, Send };

struct TextRange
{
    int start = 0;
    int length = 0;
};

/// What a text field and a text view have in common. The text is always what was committed, never an
/// input method's unfinished composition.
class TextInput : public Control
{
public:
    ~TextInput() override;

    const QString &text() const { return text_; }
    /// Neither the veto nor onChange() hears of it.
    void setText(const QString &text);
    void setPlaceholder(const QString &placeholder);
    const QString &placeholder() const { return placeholder_; }
    const QFont &font() const { return font_; }
    void setFont(const QFont &font);
    void setTextColor(const QColor &color);
    /// Room around text and placeholder.
    void setTextInsets(const QMarginsF &insets);

    void setKeyboard(Keyboard keyboard);
    void setCapitals(Capitals capitals);
    void setReturnKey(ReturnKey key);

    /// Typing stops at this length. Deleting always works, and so does writing over what is selected; a longer paste
    /// into a shorter text is taken whole.
    void setTypingLimit(int characters) { typingLimit_ = characters; }
    /// Refuses a paste that would go past that limit.
    void setLimitsPastes(bool limits) { limitsPastes_ = limits; }
    /// Asked before each edit by a person, while text() is still the old one: `range` of it would give way to
    /// `replacement`. False refuses the edit.
    void onEdit(std::function<bool(const TextRange &range, const QString &replacement)> allows)
    {
        allows_ = std::move(allows);
    }
    void onBegin(std::function<void()> action) { begin_ = std::move(action); }
    void onChange(std::function<void()> action) { change_ = std::move(action); }
    void onEnd(std::function<void()> action) { end_ = std::move(action); }

    /// Takes the keyboard, as soon as the view is on the screen.
    void becomeFirstResponder();
    /// Gives the keyboard up.
    void resignFirstResponder();
    bool isEditing() const { return editing_; }

    void touchBegan(const Touch &) override {}
    void touchMoved(const Touch &) override {}
    void touchEnded(const Touch &touch) override;
    void touchCancelled() override {}
    QString readableText() const override { return text_.isEmpty() ? placeholder_ : text_; }

protected:
    /// The inner item's QML type with what is particular to it, its bracket still open.
    TextInput(const QRectF &frame, const QByteArray &qmlType);

    QmlItem &input() const { return *input_; }
    const QMarginsF &textInsets() const { return textInsets_; }
    void movedToWindow() override;
    void stateChanged() override;
    bool hostsNativeItem() const override { return true; }
    bool showsPlaceholder() const;
    /// How far below the top of a line of the inner item a label of the same font would begin.
    static qreal lineOffset(const QFont &font);
    /// The text, or who has the keyboard, is another now.
    virtual void editingChanged() {}
    void reportChange();
    static QColor placeholderColor();

private:
    /// The inner item has already made the edit: it is accepted, changed or taken back here.
    void acceptEdit();
    void apply(const QString &text, int cursor);
    void focusChanged();
    void updateHints();

    std::unique_ptr<QmlItem> input_;
    QString text_, placeholder_;
    QFont font_;
    QMarginsF textInsets_;
    Keyboard keyboard_ = Keyboard::Default;
    Capitals capitals_ = Capitals::Sentences;
    int typingLimit_ = 0;
    bool limitsPastes_ = false, editing_ = false, applying_ = false, wantsKeyboard_ = false;
    std::function<bool(const TextRange &, const QString &)> allows_;
    std::function<void()> begin_, change_, end_;
};
