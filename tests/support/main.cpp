#include "platform/Animation.h"
#include "tests/support/Person.h"

#include <gtest/gtest.h>

#include <QGuiApplication>

namespace {

QtMessageHandler plainHandler;

/// A screen that asks for a picture that nobody drew shows a gap there.
void judgeMessage(QtMsgType type, const QMessageLogContext &context, const QString &message)
{
    if (message.startsWith("There is no picture named"))
        ADD_FAILURE() << message.toStdString();
    plainHandler(type, context, message);
}

/// Ends a test with the first thing that it insists on, wherever that stands: an ASSERT in a helper would only leave
/// the helper, and the test would go on with screens that are not there.
class Insistence : public testing::EmptyTestEventListener
{
    void OnTestPartResult(const testing::TestPartResult &result) override
    {
        if (result.fatally_failed())
            throw testing::AssertionException(result);
    }
};

} // namespace

int main(int argc, char **argv)
{
    // A test needs neither a screen nor a graphics card, unless somebody wants to watch it.
    for (auto [name, value] : {std::pair{"QT_QPA_PLATFORM", "offscreen"}, {"QT_QUICK_BACKEND", "software"}})
        if (!qEnvironmentVariableIsSet(name))
            qputenv(name, value);
    qputenv("QIRO_CAMERA", ""); // nor the camera of this machine
    // What the app stores goes with the test, unless the test says where to keep it.
    const QTemporaryDir home;
    if (!qEnvironmentVariableIsSet("QIRO_HOME"))
        qputenv("QIRO_HOME", home.path().toUtf8());
    // Without a session Qt would complain, and take a folder that all tests share.
    const QTemporaryDir runtime;
    if (!qEnvironmentVariableIsSet("XDG_RUNTIME_DIR"))
        qputenv("XDG_RUNTIME_DIR", runtime.path().toUtf8());
    testing::InitGoogleTest(&argc, argv);
    plainHandler = qInstallMessageHandler(judgeMessage);
    keepPicturesOfFailures();
    testing::UnitTest::GetInstance()->listeners().Append(new Insistence); // the last one, since it throws
    QGuiApplication application(argc, argv);
    setAnimationsEnabled(false);
    return RUN_ALL_TESTS();
}
