#pragma once

#include "platform/ViewController.h"
#include "ui/BusinessStyle.h"
#include "ui/Toast.h"

/// The base of every screen of the app.
class BaseViewController : public ViewController
{
public:
    /// Which business a shared screen serves.
    BusinessStyle businessStyle = {};

    /// Puts a button in the navigation bar that asks and then returns to where the businesses begin: to the second
    /// screen of the stack if that is such a place, else to the first.
    void setBackToHome(bool shown);
    virtual bool beginsBusinesses() const { return false; }

    void makeToast(const QString &text);
    void makeToastActivity(const QString &text = "加载中...");
    void hideToastActivity();
    /// The same where a person has to wait: the buttons in the bar rest too, except for the way back.
    void startWaiting(const QString &text = "加载中...");
    void endWaiting();

    /// Takes the answer to a request for which a person has to wait: covers the screen until it is here, toasts a
    /// failure, and runs `then` after a success, with the data if it wants any. Where a refusal means more than a toast
    /// `then` takes the whole reply, and gets every one.
    ///
    ///     request<OutletService>(param, awaited([this](const Outlets &outlets) { ... }));
    template<class Then>
    auto awaited(Then then, const QString &text = "加载中...")
    {
        startWaiting(text);
        return whileOpen([this, then = std::move(then)](const auto &reply) mutable {
            endWaiting();
            if constexpr (std::invocable<Then &, decltype(reply)>)
                then(reply);
            else if (!reply.ok())
                makeToast(reply.message);
            else if constexpr (std::invocable<Then &>)
                then();
            else
                then(reply.data);
        });
    }

    /// The same for a Submission: whoever doesn't see this screen when the answer comes hears it wherever he is, with
    /// the name of what he did. A success is toasted in its words, where "%1" stands for the server's; without any,
    /// `then` shows it, and who is elsewhere hears the last ones. That nobody knows the outcome stays until he has read
    /// it; a `then` that takes the whole reply gets that one without words.
    ///
    ///     request<BindVehicleService>(car, submitted([this] { back(); }, "绑定中...", "绑定完成"));
    template<class Then>
    auto submitted(Then then, const QString &text = "加载中...", const QString &success = {},
                   const QString &elsewhere = "已提交，请查看结果")
    {
        return [=, self = weak_from_this(), answered = awaited(std::move(then), text)](auto reply) mutable {
            if (reply.isUnknown)
                tellUnknownOutcome(reply.deed + "：" + std::exchange(reply.message, {}));
            const auto screen = self.lock();
            const bool isSeen = screen && !screen->isLeft() && screen->view()->isInSight();
            answered(reply);
            const QString done = QString(success).replace("%1", reply.message);
            const QString heard = done.isEmpty() ? elsewhere : done;
            if (isSeen && reply.ok())
                makeToastOnKeyWindow(done);
            else if (!isSeen && (reply.ok() || !reply.message.isEmpty()))
                makeToastOnKeyWindow(reply.deed + "：" + (reply.ok() ? heard : reply.message));
        };
    }

private:
    static void tellUnknownOutcome(const QString &text);
};
