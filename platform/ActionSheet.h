#pragma once

#include "platform/Window.h"

#include <QStringList>

/// A choice that slides in from below over everything else, with "取消" as its last button.
class ActionSheet : public Window
{
public:
    /// Answers the row of the button; cancelling answers nothing. A screen that opened a sheet keeps the pointer
    /// where the sheet has to end with it.
    static std::shared_ptr<ActionSheet> show(const QString &title, const QStringList &buttons,
                                             std::function<void(int row)> choose);
    /// Harmless when it is closed already.
    void close();
    void back() override { close(); }

private:
    template<class T, class... Arguments>
    friend std::shared_ptr<T> make(Arguments &&...arguments);

    ActionSheet(const QString &title, const QStringList &buttons, std::function<void(int)> choose);
    void slideIn();

    std::shared_ptr<View> panel_;
    bool closed_ = false;
};
