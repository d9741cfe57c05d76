// One frame while a finger joins the nine buttons of the lock, and what a frame takes once a layer as large as the pad
// is drawn anew for each movement.

#include "features/signin/GesturePasswordView.h"
#include "platform/Screen.h"
#include "platform/Window.h"

#include <benchmark/benchmark.h>

#include <QGuiApplication>
#include <QMouseEvent>
#include <QPainter>
#include <QQuickWindow>

namespace {

constexpr int movesToNext = 12;

void touch(QQuickWindow &glass, QEvent::Type type, const QPointF &point)
{
    const bool moves = type == QEvent::MouseMove;
    QMouseEvent event(type, point, point, moves ? Qt::NoButton : Qt::LeftButton,
                      type == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton, Qt::NoModifier);
    QCoreApplication::sendEvent(&glass, &event);
}

/// From button to button in a snake, on a phone of the usual size.
QPointF fingerAt(int move)
{
    const auto button = [](int number) {
        const int row = number / 3, column = row % 2 ? 2 - number % 3 : number % 3;
        return QPointF(62 + 125 * column, 293 + 125 * row);
    };
    const int from = move / movesToNext;
    return button(from) + (button(from + 1) - button(from)) * (move % movesToNext) / movesToNext;
}

class WholeLayer : public View
{
public:
    using View::View;
    QPointF finger;

protected:
    void draw(QPainter &painter) override
    {
        painter.setPen(QPen(Qt::blue, 5));
        painter.drawLine(QPointF(62, 41), finger);
    }
};

void follow(benchmark::State &state, const std::shared_ptr<View> &pad, const std::function<void(const QPointF &)> &also)
{
    const auto window = make<Window>();
    window->addSubview(pad);
    window->makeKeyAndVisible();
    Screen::main().show();
    QQuickWindow &glass = Screen::main().desktopWindow();
    while (!glass.isExposed())
        QCoreApplication::processEvents();
    int move = 0;
    for (auto _ : state) {
        if (move == 0)
            touch(glass, QEvent::MouseButtonPress, fingerAt(0));
        touch(glass, QEvent::MouseMove, fingerAt(move));
        also(fingerAt(move));
        QEvent now(QEvent::UpdateRequest);
        QCoreApplication::sendEvent(&glass, &now);
        move = (move + 1) % (8 * movesToNext);
        if (move == 0)
            touch(glass, QEvent::MouseButtonRelease, fingerAt(0));
    }
    window->hide();
}

void lineByItself(benchmark::State &state)
{
    follow(state, make<GesturePasswordView>(OtherWay(), OtherWay()), [](const QPointF &) {});
}

void wholeLayer(benchmark::State &state)
{
    const auto pad = make<GesturePasswordView>(OtherWay(), OtherWay());
    const auto layer = pad->add<WholeLayer>(QRectF(0, 252, 375, 375));
    follow(state, pad, [&](const QPointF &finger) {
        layer->finger = finger - layer->frame().topLeft();
        layer->setNeedsDisplay();
    });
}

} // namespace

BENCHMARK(lineByItself)->Unit(benchmark::kMicrosecond);
BENCHMARK(wholeLayer)->Unit(benchmark::kMicrosecond);

int main(int argc, char **argv)
{
    for (auto [name, value] : {std::pair{"QT_QPA_PLATFORM", "offscreen"}, {"QT_QUICK_BACKEND", "software"}})
        if (!qEnvironmentVariableIsSet(name))
            qputenv(name, value);
    benchmark::Initialize(&argc, argv);
    QGuiApplication application(argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
