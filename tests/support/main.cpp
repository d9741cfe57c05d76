#include "platform/Animation.h"

#include <gtest/gtest.h>

#include <QGuiApplication>

int main(int argc, char **argv)
{
    // A test needs neither a screen nor a graphics card, unless somebody wants to watch it.
    for (auto [name, value] : {std::pair{"QT_QPA_PLATFORM", "offscreen"}, {"QT_QUICK_BACKEND", "software"}})
        if (!qEnvironmentVariableIsSet(name))
            qputenv(name, value);
    // What the app stores goes with the test, unless the test says where to keep it.
    const QTemporaryDir home;
    if (!qEnvironmentVariableIsSet("QIRO_HOME"))
        qputenv("QIRO_HOME", home.path().toUtf8());
    testing::InitGoogleTest(&argc, argv);
    QGuiApplication application(argc, argv);
    setAnimationsEnabled(false);
    return RUN_ALL_TESTS();
}
