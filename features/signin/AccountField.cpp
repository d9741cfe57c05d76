#include "features/signin/AccountField.h"

#include "ui/Text.h"

static constexpr int longest = 18;

AccountField::AccountField() : TextField({}, "请输入身份证明号码")
{
    setCapitals(Capitals::AllCharacters);
    setTypingLimit(longest);
    onEdit([this](const TextRange &range, const QString &typed) {
        if (!chosen_.isEmpty())
            setText(startOfNewNumber(range, typed).toUpper());
        forgetChoice();
        return true;
    });
    onChange([this] { forgetChoice(); });
    onEnd([this] { setText(text().toUpper()); });
}

QString AccountField::userId() const
{
    return chosen_.isEmpty() ? uppercase(text()) : chosen_;
}

void AccountField::choose(const QString &userId)
{
    chosen_ = userId;
    setText(hideSFZMSubString(userId));
    setTypingLimit(0); // a masked number is full, and yet the next key counts
}

void AccountField::takeOver(const AccountField &other)
{
    if (other.chosen_.isEmpty())
        setText(filterValidStr(other.userId()));
    else
        choose(other.chosen_);
}

/// Who replaces the whole masked number may begin with the same digits, which then don't count as typed.
QString AccountField::startOfNewNumber(const TextRange &range, const QString &typed) const
{
    const QString same = text().left(range.start);
    const bool reachesEnd = range.start + range.length == text().size();
    return reachesEnd && !same.contains('*') ? same + typed : typed;
}

void AccountField::forgetChoice()
{
    chosen_.clear();
    setTypingLimit(longest);
}
