#pragma once

#include "platform/ViewController.h"
#include "ui/BusinessStyle.h"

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

    /// Takes the answer to a request for which a person has to wait: covers the screen until it is here, toasts a
    /// failure, and runs `then` after a success, with the data if it wants any.
    ///
    ///     request<OutletService>(param, awaited([this](const Outlets &outlets) { ... }));
    template<class Then>
    auto awaited(Then then, const QString &text = "加载中...")
    {
        auto take = [this, then = std::move(then)](const auto &reply) mutable {
            if (!reply.ok())
                return makeToast(reply.message);
            if constexpr (std::invocable<Then &>)
                then();
            else
                then(reply.data);
        };
        return awaitedReply(std::move(take), text);
    }

    /// The same for a screen that has more to do with a refusal than to toast it: `take` gets the whole reply.
    template<class Take>
    auto awaitedReply(Take take, const QString &text = "加载中...")
    {
        makeToastActivity(text);
        return whileOpen([this, take = std::move(take)](const auto &reply) mutable {
            hideToastActivity();
            take(reply);
        });
    }
};
