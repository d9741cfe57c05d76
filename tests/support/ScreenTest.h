#pragma once

#include "core/RememberMe.h"
#include "features/signin/signin.h"
#include "platform/Control.h"
#include "platform/NavigationController.h"
#include "platform/OpenUrl.h"
#include "platform/WebView.h"
#include "platform/Window.h"
#include "sandbox/World.h"
#include "tests/support/Person.h"
#include "tests/support/PhonePlace.h"
#include "tests/support/PlatformTest.h"
#include "tests/support/QuietFrame.h"
#include "ui/BaseViewController.h"

/// Somebody signed in, with the phone in hand and a feature to open: enter its front door with go(), or put one screen
/// there with open(). The first screen of the stack, "首页", stands for the home page.
struct ScreenTest : PlatformTest
{
    QuietFrame frame;
    const Person person;
    std::shared_ptr<Window> window;
    sandbox::World &world = platform->state<sandbox::World>();

    ~ScreenTest() override
    {
        WebView::standIn({});
        setTimerSpeed(1);
        setPositionProvider({});
        redirectUrls({});
        SecurityAuth::shared().becomeGuest();
        if (window)
            window->hide();
    }

    /// Signs in as the app does, which remembers him and his phone, and knows what the home page would have loaded.
    void enterAs(const QString &who)
    {
        RememberMe::setKeyChainWithValue(who, "qiroUserid");
        RememberMe::setKeyChainWithValue(password, "qiropassword");
        ASSERT_TRUE(replyOf<BaseUserLoginResultData>(signInSilently).ok());
        know(who);
    }
    void enter() { enterAs(user); }

    /// What the home page brings after a change.
    void know(const QString &who) const
    {
        SecurityAuth &session = SecurityAuth::shared();
        session.knowsBindings = true;
        session.currentCarArray.clear();
        for (const vehsData &vehicle : world.vehiclesOf(who))
            session.currentCarArray.append(std::make_shared<vehsData>(vehicle));
        const auto licence = world.licenceOf(who);
        session.setDriverData(licence ? std::make_shared<drvsData>(*licence) : nullptr);
    }

    NavigationController &stack()
    {
        if (!window) {
            const auto home = make<BaseViewController>();
            home->setTitle("首页");
            window = make<Window>();
            window->setRootViewController(make<NavigationController>(home));
            window->makeKeyAndVisible();
        }
        return static_cast<NavigationController &>(*window->rootViewController());
    }
    ViewController &top() { return stack().top(); }

    void open(const std::shared_ptr<ViewController> &screen) { stack().push(screen, false); }

    /// Enters by a front door, such as go(openFines).
    template<class Door, class... Arguments>
    void go(Door door, const Arguments &...arguments)
    {
        door(static_cast<BaseViewController &>(stack().top()), arguments...);
    }

    /// Those at the right of the navigation bar, from its edge on.
    void tapBarButton(std::size_t number = 0)
    {
        person.look(); // a screen that has just been opened has its bar with the next frame
        person.tap(*top().navigationItem().right[number]);
    }
    bool isEnabled(const QString &text) const
    {
        const auto *control = dynamic_cast<Control *>(person.find(text));
        return control && control->isEnabled();
    }

    /// Taps where a photo is wanted, and takes a square of this one out of the phone's album.
    void choosePhoto(const QPointF &where, const QImage &photo) const
    {
        const QTemporaryDir album;
        photo.save(album.filePath("photo.png"));
        qputenv("QIRO_PHOTOS", album.path().toUtf8());
        person.tap(where);
        ASSERT_TRUE(person.tap("相册"));
        person.wait(0.5);
        person.tap(QPointF(40, 110));
        ASSERT_TRUE(person.waitFor("选取"));
        ASSERT_TRUE(person.tap("选取"));
    }

    /// Reads a business notice to its end and agrees to it.
    void agreeToNotice()
    {
        ASSERT_TRUE(person.waitUntil([this] { return isEnabled("阅读并同意"); }));
        setTimerSpeed(1);
        person.tap("阅读并同意");
    }
    /// To be called right before a notice opens: its pages are there at once, and its half minute passes quickly. So do
    /// the toasts, until the notice has been agreed to.
    void readQuickly() const
    {
        WebView::standIn([](const QUrl &) { return std::optional<QString>("须知"); });
        setTimerSpeed(300);
    }
};
