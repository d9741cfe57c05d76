// One frame while a finger drags the map with 200 markers, beside the same picture made of a view for each square and
// each marker; and one new square, as the local platform draws it.

#include "features/regions/regions.h"
#include "platform/ImageView.h"
#include "platform/MapView.h"
#include "platform/Mercator.h"
#include "platform/Screen.h"
#include "platform/ScrollView.h"
#include "platform/Window.h"
#include "sandbox/Ground.h"
#include "sandbox/Sandbox.h"

#include <benchmark/benchmark.h>

#include <QGuiApplication>
#include <QMouseEvent>
#include <QQuickWindow>
#include <QTemporaryDir>

namespace {

constexpr int markers = 200, level = 12;
const Coordinate nanjing{32.05, 118.78};

/// All of them show, wherever the finger is.
Coordinate placeOf(int marker)
{
    return {32.0 + marker / 20 * 0.01, 118.73 + marker % 20 * 0.005};
}

void touch(QEvent::Type type, const QPointF &point)
{
    static quint64 now = 0; // milliseconds; fingers come down seconds apart
    QMouseEvent event(type, point, point, type == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton,
                      type == QEvent::MouseButtonRelease ? Qt::NoButton : Qt::LeftButton, Qt::NoModifier);
    event.setTimestamp(now += type == QEvent::MouseButtonPress ? 5000 : 16);
    QCoreApplication::sendEvent(&Screen::main().desktopWindow(), &event);
}

void drawFrame()
{
    QEvent now(QEvent::UpdateRequest);
    QCoreApplication::sendEvent(&Screen::main().desktopWindow(), &now);
}

void drag(benchmark::State &state, const std::shared_ptr<View> &content)
{
    const auto window = make<Window>();
    window->addSubview(content);
    window->makeKeyAndVisible();
    Screen::main().show();
    const auto finger = [](int step) {
        const double angle = step * 0.05;
        return QPointF(187 + 90 * std::cos(angle), 333 + 90 * std::sin(angle));
    };
    touch(QEvent::MouseButtonPress, finger(0));
    int step = 0;
    for (int frame = 0; frame < 200; ++frame) { // once round, until all pictures are there
        touch(QEvent::MouseMove, finger(++step));
        QCoreApplication::processEvents(QEventLoop::AllEvents, 10);
        drawFrame();
    }
    for (auto _ : state) {
        touch(QEvent::MouseMove, finger(++step));
        drawFrame();
    }
    touch(QEvent::MouseButtonRelease, finger(step));
    window->hide();
}

void dragMap(benchmark::State &state)
{
    const auto map = make<MapView>(Screen::main().points());
    map->setZoomLevel(level);
    map->setCenterCoordinate(nanjing);
    const QImage pin = Image::named("zn_map").pixels();
    std::vector<MapMarker> pins;
    for (int i = 0; i < markers; ++i)
        pins.push_back({.place = placeOf(i), .picture = pin});
    map->setMarkers(std::move(pins));
    drag(state, map);
}

void dragViews(benchmark::State &state)
{
    const double world = MapTile::worldAt(level);
    const auto scroll = make<ScrollView>(Screen::main().points());
    const QPointF corner = onFlatMap(nanjing) * world - scroll->bounds().center() - QPointF(256, 256);
    const int column = int(corner.x() / MapTile::side), row = int(corner.y() / MapTile::side);
    const QPointF origin = QPointF(column, row) * MapTile::side;
    constexpr int across = 5, down = 6;
    scroll->setShowsIndicators(false);
    scroll->setContentSize(QSizeF(across, down) * MapTile::side);
    for (int x = 0; x < across; ++x)
        for (int y = 0; y < down; ++y)
            scroll->add<ImageView>(QRectF(x * MapTile::side, y * MapTile::side, MapTile::side, MapTile::side),
                                   sandbox::drawGround(level, column + x, row + y, 1));
    for (int i = 0; i < markers; ++i)
        scroll->add<ImageView>(Image::named("zn_map"))->setCenter(onFlatMap(placeOf(i)) * world - origin);
    scroll->setContentOffset(corner + QPointF(256, 256) - origin);
    drag(state, scroll);
}

void drawSquare(benchmark::State &state)
{
    const int zoom = int(state.range(0));
    const QPointF place = onFlatMap(nanjing) * (1 << zoom);
    for (auto _ : state)
        benchmark::DoNotOptimize(sandbox::drawGround(zoom, int(place.x()), int(place.y()), 1));
}

BENCHMARK(dragMap)->Unit(benchmark::kMillisecond);
BENCHMARK(dragViews)->Unit(benchmark::kMillisecond);
BENCHMARK(drawSquare)->DenseRange(8, 17, 3)->Unit(benchmark::kMillisecond);

} // namespace

int main(int argc, char **argv)
{
    const QTemporaryDir home;
    qputenv("QIRO_HOME", home.path().toUtf8());
    for (auto [name, value] : {std::pair{"QT_QPA_PLATFORM", "offscreen"}, {"QT_QUICK_BACKEND", "software"}})
        if (!qEnvironmentVariableIsSet(name))
            qputenv(name, value);
    benchmark::Initialize(&argc, argv);
    QGuiApplication application(argc, argv);
    const Sandbox platform;
    qputenv("QIRO_SERVER", platform.nationalUrl().toUtf8());
    startMapKit();
    benchmark::RunSpecifiedBenchmarks();
}
