#pragma once

#include "platform/TextField.h"

/// Takes an identity number, or stands for one from the history and shows it masked. Then any edit begins a new one.
class AccountField : public TextField
{
public:
    AccountField();

    QString userId() const;
    void choose(const QString &userId);
    /// What the other one holds, masked where that is.
    void takeOver(const AccountField &other);

private:
    QString startOfNewNumber(const TextRange &range, const QString &typed) const;
    void forgetChoice();

    QString chosen_;
};
