#pragma once

#include "platform/View.h"

#include <optional>

class Image;
class NavigationController;
class TabBarController;

/// What the bars around a screen show for it.
struct NavigationItem
{
    std::shared_ptr<View> titleView;
    /// In place of the back button.
    std::vector<std::shared_ptr<View>> left;
    std::vector<std::shared_ptr<View>> right; // the first one stands at the edge
    bool hidesBack = false;
    /// Answers that a person awaits here.
    int awaited = 0;
};

/// Questions that replace each other, as when another place, filter or page is chosen; see whileNewest().
class Newest
{
public:
    Newest() = default;
    Newest(const Newest &) = delete;
    Newest &operator=(const Newest &) = delete;

    /// Nobody waits for the last one's answer any more.
    void drop() { ++asked_; }

private:
    friend class ViewController;
    int asked_ = 0;
};

/// One screen. Its view is built in viewDidLoad(), at the first use.
class ViewController : public std::enable_shared_from_this<ViewController>
{
public:
    ViewController();
    virtual ~ViewController();
    ViewController(const ViewController &) = delete;
    ViewController &operator=(const ViewController &) = delete;

    const std::shared_ptr<View> &view();
    bool isViewLoaded() const { return bool(view_); }
    template<class T, class... Arguments>
    std::shared_ptr<T> add(Arguments &&...arguments)
    {
        return view()->template add<T>(std::forward<Arguments>(arguments)...);
    }
    void endEditing() { view()->endEditing(); }

    const QString &title() const { return title_; }
    void setTitle(const QString &title);
    NavigationItem &navigationItem() { return item_; }
    /// Call it after a change of navigationItem() while the screen shows.
    void updateNavigationItem();
    /// Here or on a page that shows inside. Until the answers have come only the way back works.
    bool awaitsAnswer() const;

    ViewController *parent() const { return parent_; }
    NavigationController *navigationController() const;
    TabBarController *tabBarController() const;

    /// Pushes the next screen onto the stack that this one stands in. A person who has gone elsewhere meanwhile, to
    /// another tab perhaps, no longer waits for it: then nothing happens.
    void open(std::shared_ptr<ViewController> next);

    /// Leaves this screen. The back button, the swipe and the phone's back key all come here.
    virtual void back();
    virtual bool allowsSwipeBack() const { return true; }
    /// Runs whenever a person comes back to this screen.
    void onReturn(std::function<void()> action) { returns_.push_back(std::move(action)); }
    /// The phone was shaken while this screen was in front.
    virtual void shaken() {}
    /// The screen that a person has in front of them, starting from this one.
    virtual ViewController &frontmost();

    /// Shows another screen over everything in this window.
    void present(std::shared_ptr<ViewController> controller, bool animated = true, std::function<void()> done = {});
    /// Closes the screen presented by this one, or else this one.
    void dismiss(bool animated = true, std::function<void()> done = {});
    const std::shared_ptr<ViewController> &presented() const { return presented_; }

    /// Adds a screen whose view the caller places.
    void addChild(std::shared_ptr<ViewController> child);
    void removeFromParent();

    /// Wraps an answer or a late call: once this screen has been left it does nothing. What the function returns
    /// comes as an optional, empty when it did not run.
    template<class Function>
    auto whileOpen(Function function)
    {
        return [ self = weak_from_this(), function = std::move(function) ](
            auto &&...arguments) mutable requires std::invocable<Function &, decltype(arguments)...>
        {
            using Result = std::invoke_result_t<Function &, decltype(arguments)...>;
            const auto open = self.lock();
            const bool runs = open && !open->isLeft();
            if constexpr (std::is_void_v<Result>) {
                if (runs)
                    function(std::forward<decltype(arguments)>(arguments)...);
            } else {
                return runs ? std::optional<Result>(function(std::forward<decltype(arguments)>(arguments)...))
                            : std::nullopt;
            }
        };
    }
    /// The same for the answer to one of several questions: once the next one was wrapped with the same member of this
    /// screen, it does nothing. So a late list never shows under the name of another place:
    ///
    ///     manager.news(city, whileNewest(news_, [this](const Reply<NewsList> &reply) { show(reply); }));
    ///
    /// What must happen with every answer, such as hiding an activity message, goes around it, in a whileOpen().
    template<class Function>
    auto whileNewest(Newest &questions, Function function)
    {
        return whileOpen([&questions, mine = ++questions.asked_, function = std::move(function) ](
            auto &&...arguments) mutable requires std::invocable<Function &, decltype(arguments)...> {
            if (mine == questions.asked_)
                function(std::forward<decltype(arguments)>(arguments)...);
        });
    }
    /// Popped, dismissed or removed, perhaps while still sliding away.
    bool isLeft() const;

    /// For containers: the screen comes to the front or goes, in two steps around a movement or at once.
    void beginAppearance(bool appears, bool animated);
    void endAppearance();
    void enter(bool animated);
    void leave(bool animated);
    /// For containers: the room that the view will have, known before it is built.
    void setViewFrame(const QRectF &frame);

protected:
    virtual void loadView();
    virtual void viewDidLoad() {}
    virtual void viewWillAppear(bool /*animated*/) {}
    virtual void viewDidAppear(bool /*animated*/) {}
    virtual void viewWillDisappear(bool /*animated*/) {}
    virtual void viewDidDisappear(bool /*animated*/) {}
    /// The children that are on show whenever this one is.
    virtual std::vector<std::shared_ptr<ViewController>> shownChildren() const { return children_; }

    void adopt(ViewController &child);
    void disown(ViewController &child);

private:
    enum class Stage { Away, Coming, There, Going };

    Stage stage_ = Stage::Away;
    bool animated_ = false, left_ = false, hasAppeared_ = false;
    std::vector<std::function<void()>> returns_;
    std::shared_ptr<View> view_;
    std::optional<QRectF> viewFrame_;
    QString title_;
    NavigationItem item_;
    ViewController *parent_ = nullptr;
    ViewController *presenter_ = nullptr;
    std::vector<std::shared_ptr<ViewController>> children_;
    std::shared_ptr<ViewController> presented_;
};
