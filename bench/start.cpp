// From the start of a program to the first frame of a plain screen, and the memory that it then holds:
// the app's own views beside the same screen in QML.

#include "platform/Button.h"
#include "platform/Label.h"
#include "platform/Screen.h"
#include "platform/ViewController.h"
#include "platform/Window.h"

#include <benchmark/benchmark.h>

#include <QFile>
#include <QGuiApplication>
#include <QProcess>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>

#include <unistd.h>

namespace {

class PlainScreen : public ViewController
{
protected:
    void viewDidLoad() override
    {
        for (int i = 0; i < 20; ++i) {
            const auto row = add<View>(QRectF(0, i * 33, 375, 32));
            row->add<Label>(QRectF(15, 0, 200, 32), QString("第%1行").arg(i));
            row->add<Button>(QRectF(280, 2, 80, 28), "按钮")->setBackgroundColor(Qt::blue);
        }
    }
};

double residentMegabytes()
{
    QFile file("/proc/self/statm");
    if (!file.open(QIODevice::ReadOnly))
        return 0;
    return file.readAll().split(' ').value(1).toDouble() * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

/// Tells the memory once a frame has been drawn, and ends the program.
int reportFirstFrame(QGuiApplication &application, QQuickWindow &window)
{
    QObject::connect(&window, &QQuickWindow::frameSwapped, &application, [] {
        printf("%f\n", residentMegabytes());
        fflush(stdout);
        _exit(0);
    });
    window.show();
    return QGuiApplication::exec();
}

int showOurs(QGuiApplication &application)
{
    const auto window = make<Window>();
    window->setRootViewController(make<PlainScreen>());
    window->makeKeyAndVisible();
    return reportFirstFrame(application, Screen::main().desktopWindow());
}

int showQml(QGuiApplication &application)
{
    QQmlEngine engine;
    QQmlComponent component(&engine);
    component.setData(R"(
        import QtQuick
        Window {
            width: 375; height: 667
            Repeater {
                model: 20
                Item {
                    y: index * 33; width: 375; height: 32
                    Text { x: 15; height: 32; verticalAlignment: Text.AlignVCenter; text: "第" + index + "行"
                           font.family: "Noto Sans CJK SC"; font.pixelSize: 17 }
                    Rectangle {
                        x: 280; y: 2; width: 80; height: 28; color: "blue"
                        Text { anchors.centerIn: parent; text: "按钮"; color: "white"
                               font.family: "Noto Sans CJK SC"; font.pixelSize: 17 }
                        TapHandler {}
                    }
                }
            }
        })",
                      {});
    const std::unique_ptr<QObject> window(component.create());
    return reportFirstFrame(application, static_cast<QQuickWindow &>(*window));
}

void firstFrame(benchmark::State &state, const QString &screen)
{
    double megabytes = 0;
    for (auto _ : state) {
        QProcess program;
        program.start("/proc/self/exe", {screen});
        program.waitForReadyRead();
        megabytes = program.readAllStandardOutput().toDouble();
        state.PauseTiming();
        program.waitForFinished();
        state.ResumeTiming();
    }
    state.counters["MB"] = megabytes;
}

BENCHMARK_CAPTURE(firstFrame, ours, "ours")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(firstFrame, qml, "qml")->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace

int main(int argc, char **argv)
{
    for (auto [name, value] : {std::pair{"QT_QPA_PLATFORM", "offscreen"}, {"QT_QUICK_BACKEND", "software"}})
        if (!qEnvironmentVariableIsSet(name))
            qputenv(name, value);
    const std::string_view screen = argc > 1 ? argv[1] : "";
    if (screen == "ours" || screen == "qml") {
        QGuiApplication application(argc, argv);
        return screen == "ours" ? showOurs(application) : showQml(application);
    }
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
