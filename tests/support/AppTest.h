#pragma once

#include "app/AppDelegate.h"
#include "core/RememberMe.h"
#include "platform/AppLifecycle.h"
#include "platform/Screen.h"
#include "platform/ViewController.h"
#include "platform/Window.h"
#include "tests/support/Person.h"
#include "tests/support/PlatformTest.h"

/// The whole app, which can be killed at any moment and started again.
struct AppTest : PlatformTest
{
    const Person person;
    std::unique_ptr<AppDelegate> app;

    AppTest() { start(); }
    ~AppTest() override { kill(); }

    void kill()
    {
        app.reset();
        for (const auto windows = Screen::main().windows(); const auto &window : windows)
            window->hide();
        SecurityAuth::shared().resetUserState();
        SecurityAuth::shared().startSession({});
        person.wait(0.01);
    }

    void start()
    {
        startWithLaunchPictures();
        Screen::main().windows().back()->hide();
        person.wait(0.01);
    }

    void startWithLaunchPictures()
    {
        kill();
        app = std::make_unique<AppDelegate>();
        app->start();
    }

    void beAwayFor(double seconds) const
    {
        AppLifecycle::enterBackground();
        AppLifecycle::enterForeground(seconds);
        person.wait(0.01);
    }

    void signInByHand() const
    {
        person.fill("请输入身份证明号码", user);
        person.fill("请输入登录密码", password);
        ASSERT_TRUE(person.tap("登录"));
        ASSERT_TRUE(person.waitUntil([] { return SecurityAuth::shared().loginFlag; }));
    }

    void signInWithPattern(const QString &pattern = "0125") const
    {
        signInByHand();
        draw(pattern);
        draw(pattern);
        ASSERT_TRUE(isIn());
    }

    static ViewController &frontmost() { return Screen::main().keyWindow()->rootViewController()->frontmost(); }

    /// Joins the lock's buttons, numbered 0 to 8 from the top left, in one stroke.
    void draw(const QString &numbers) const
    {
        std::vector<QPointF> stroke;
        for (const QChar number : numbers)
            stroke.push_back(button(number));
        person.draw(stroke);
    }

    /// Nothing lies over the tabs, and they are a signed-in user's.
    bool isIn() const { return SecurityAuth::shared().loginFlag && !isLocked() && !asksForSignIn(); }
    bool isLocked() const
    {
        return person.sees("320106********4023") || person.sees("绘制解锁图案") || person.sees("确认解锁图案");
    }
    bool asksForSignIn() const { return person.sees("请输入登录密码"); }

private:
    static QPointF button(QChar number)
    {
        const QRectF screen = Screen::main().points();
        const qreal side = screen.height() < 568 ? 250 : screen.width();
        const int row = number.digitValue() / 3, column = number.digitValue() % 3;
        return {(screen.width() - side) / 2 + side / 3 * (column + 0.5),
                screen.height() - 40 - side + side / 3 * (row + 0.33)};
    }
};
