// One frame of scrolling through 1,000 rows with four texts each: the app's own table beside Qt's ListView.

#include "platform/Screen.h"
#include "platform/TableView.h"
#include "platform/ViewController.h"
#include "platform/Window.h"

#include <benchmark/benchmark.h>

#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWindow>

namespace {

constexpr int rows = 1000;
constexpr qreal rowHeight = 80, step = 20;

/// Draws a frame now, on this thread: what is measured is work, not waiting for the next one.
void drawFrame(QQuickWindow &window)
{
    QEvent now(QEvent::UpdateRequest);
    QCoreApplication::sendEvent(&window, &now);
}

void waitForScreen(QQuickWindow &window)
{
    while (!window.isExposed())
        QCoreApplication::processEvents();
    drawFrame(window);
}

/// Down to the end and up again, never standing still.
class Path
{
public:
    qreal next()
    {
        if (offset_ + direction_ < 0 || offset_ + direction_ > rows * rowHeight - 667)
            direction_ = -direction_;
        return offset_ += direction_;
    }

private:
    qreal offset_ = 0, direction_ = step;
};

class Rows : public ViewController, public TableSource
{
public:
    std::shared_ptr<TableView> table;

    int numberOfRows(int) override { return rows; }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        const auto cell = table->dequeue<Row>("row");
        for (int i = 0; i < 4; ++i)
            cell->labels[i]->setText(QString("第%1行 号码%2").arg(path.row).arg(i));
        return cell;
    }

protected:
    void viewDidLoad() override
    {
        table = add<TableView>(view()->bounds());
        table->setRowHeight(rowHeight);
        table->setSource(this);
    }

private:
    struct Row : TableCell
    {
        Row()
        {
            for (int i = 0; i < 4; ++i) {
                labels[i] = contentView()->add<Label>(QRectF(15 + 170 * (i % 2), 10 + 30 * (i / 2), 165, 25));
                labels[i]->setFont(systemFont(15));
            }
        }
        std::shared_ptr<Label> labels[4];
    };
};

void ourTable(benchmark::State &state)
{
    const auto window = make<Window>();
    const auto screen = make<Rows>();
    window->setRootViewController(screen);
    window->makeKeyAndVisible();
    Screen::main().show();
    QQuickWindow &glass = Screen::main().desktopWindow();
    waitForScreen(glass);
    Path path;
    for (auto _ : state) {
        screen->table->setContentOffset({0, path.next()});
        drawFrame(glass);
    }
    window->hide();
}

void qtListView(benchmark::State &state)
{
    QQmlEngine engine;
    QQmlComponent component(&engine);
    component.setData(R"(
        import QtQuick
        Window {
            width: 375; height: 667; visible: true
            property alias list: list
            ListView {
                id: list
                anchors.fill: parent
                model: 1000
                reuseItems: true
                delegate: Rectangle {
                    id: row
                    required property int index
                    width: 375; height: 80
                    component Cell: Text {
                        width: 165; height: 25
                        verticalAlignment: Text.AlignVCenter
                        elide: Text.ElideRight
                        font.family: "Noto Sans CJK SC"; font.pixelSize: 15
                    }
                    Cell { x: 15; y: 10; text: "第" + row.index + "行 号码0" }
                    Cell { x: 185; y: 10; text: "第" + row.index + "行 号码1" }
                    Cell { x: 15; y: 40; text: "第" + row.index + "行 号码2" }
                    Cell { x: 185; y: 40; text: "第" + row.index + "行 号码3" }
                    Rectangle { x: 15; y: 79; width: 360; height: 1; color: "#c8c7cc" }
                }
            }
        })",
                      {});
    const std::unique_ptr<QObject> root(component.create());
    if (!root)
        return state.SkipWithError(qPrintable(component.errorString()));
    auto &window = static_cast<QQuickWindow &>(*root);
    auto *list = root->property("list").value<QQuickItem *>();
    waitForScreen(window);
    Path path;
    for (auto _ : state) {
        list->setProperty("contentY", path.next());
        drawFrame(window);
    }
}

BENCHMARK(ourTable)->Unit(benchmark::kMillisecond);
BENCHMARK(qtListView)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char **argv)
{
    for (auto [name, value] : {std::pair{"QT_QPA_PLATFORM", "offscreen"}, {"QT_QUICK_BACKEND", "software"}})
        if (!qEnvironmentVariableIsSet(name))
            qputenv(name, value);
    benchmark::Initialize(&argc, argv);
    QGuiApplication application(argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
