// Questions and notices that a person must answer before anything else.
#pragma once

#include "platform/View.h"

#include <QStringList>

#include <optional>

/// The title of nearly every alert.
inline const QString tipTitle = QStringLiteral("畅途58858小贴士");

/// Gets the index of the pressed button. The alert closes, unless the function returns false.
/// A screen that may have been left by then wraps it in whileOpen().
class AlertAnswer
{
public:
    AlertAnswer() = default;
    template<std::invocable<int> Function>
    AlertAnswer(Function function) // NOLINT: written as a plain function
        : answer_([function = std::move(function)](int index) mutable {
              if constexpr (std::is_void_v<std::invoke_result_t<Function &, int>>)
                  return function(index), true;
              else
                  return std::optional<bool>(function(index)).value_or(true);
          })
    {
    }

    bool operator()(int index) const { return !answer_ || answer_(index); }

private:
    std::function<bool(int)> answer_;
};

struct Alert
{
    QString title = tipTitle;
    QString text;
    /// In place of the text; up to 280 points wide. closePanel(*content) closes the alert too.
    std::shared_ptr<View> content;
    QStringList buttons = {"确定"};
    AlertAnswer answer;
    /// Runs when the alert goes, answered or not.
    std::function<void()> closed = {};
    /// See PanelOptions.
    bool outlivesSignIn = false, overLock = false;
};

void showAlert(const Alert &alert);

/// Asks with "取消" and "确定"; only "确定" runs the action.
void confirm(const QString &text, std::function<void()> action, const QString &title = tipTitle);

/// A plain notice without a title.
void systemAlert(const QString &text);
