#include "platform/Button.h"
#include "platform/NavigationController.h"
#include "platform/Screen.h"
#include "platform/Window.h"

#include <QGuiApplication>

class Hello : public ViewController
{
protected:
    void viewDidLoad() override
    {
        setTitle("你好");
        auto button = add<Button>(QRectF(20, 40, 200, 44), "下一步");
        button->setBackgroundColor(QColor(0xef, 0x53, 0x50));
        button->setCornerRadius(5);
        button->onTap([this] { navigationController()->push(make<Hello>()); });
    }
};

int main(int argc, char **argv)
{
    QGuiApplication application(argc, argv);
    auto window = make<Window>();
    window->setRootViewController(make<NavigationController>(make<Hello>()));
    window->makeKeyAndVisible();
    Screen::main().show();
    return application.exec();
}
