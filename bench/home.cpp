// The home page: one frame while its grid scrolls from end to end, one while the news turn, and one pull to refresh
// with its answers. The last also tells how many kilobytes a refresh leaves behind.

#include "features/home/home.h"
#include "core/BaseManager.h"
#include "core/BaseServerAuth.h"
#include "platform/GridView.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/Window.h"
#include "sandbox/Sandbox.h"

#include <benchmark/benchmark.h>

#include <QFile>
#include <QGuiApplication>
#include <QQuickWindow>
#include <QTemporaryDir>

#include <unistd.h>

namespace {

void drawFrame()
{
    QEvent now(QEvent::UpdateRequest);
    QCoreApplication::sendEvent(&Screen::main().desktopWindow(), &now);
}

double residentKilobytes()
{
    QFile sizes("/proc/self/statm");
    return sizes.open(QIODevice::ReadOnly) ? sizes.readAll().split(' ')[1].toDouble() * sysconf(_SC_PAGESIZE) / 1024
                                           : 0;
}

/// The grid of the businesses, or the news that stand in it.
GridView *gridIn(const View &view)
{
    for (const auto &inner : view.subviews()) {
        if (const auto grid = std::dynamic_pointer_cast<GridView>(inner))
            return grid.get();
        if (GridView *grid = gridIn(*inner))
            return grid;
    }
    return nullptr;
}

class HomePage
{
public:
    HomePage()
    {
        NotificationCenter::shared().observe(listener_, "CarOrDriverChanged", [this](auto &) { ++summaries_; });
        window_->setRootViewController(make<NavigationController>(page_));
        window_->makeKeyAndVisible();
        Screen::main().show();
        reloadHomepage(*page_);
        waitForSummaries(2);
        for (int frame = 0; frame < 50; ++frame) { // the news and their pictures
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 20);
            drawFrame();
        }
    }
    ~HomePage() { window_->hide(); }

    GridView &businesses() const { return *gridIn(*page_->view()); }
    GridView &news() const { return *gridIn(businesses()); }

    void refresh()
    {
        const int before = summaries_;
        NotificationCenter::shared().post("kReloadHomeDataAnimate");
        waitForSummaries(before + 1);
        drawFrame();
    }

private:
    void waitForSummaries(int count) const
    {
        while (summaries_ < count)
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 20);
    }

    const std::shared_ptr<int> listener_ = std::make_shared<int>();
    const std::shared_ptr<Window> window_ = make<Window>();
    const std::shared_ptr<ViewController> page_ = makeHomepageViewController();
    int summaries_ = 0;
};

void scroll(benchmark::State &state)
{
    const HomePage home;
    GridView &grid = home.businesses();
    const qreal end = grid.contentSize().height() - grid.height();
    qreal step = 12;
    for (auto _ : state) {
        const qreal next = grid.contentOffset().y() + step;
        if (next < 0 || next > end)
            step = -step;
        grid.setContentOffset({0, qBound(0.0, next, end)});
        drawFrame();
    }
}

void turnNews(benchmark::State &state)
{
    const HomePage home;
    GridView &grid = home.news();
    for (auto _ : state) {
        const qreal next = grid.contentOffset().x() + 15;
        grid.setContentOffset({next < grid.contentSize().width() - grid.width() ? next : 0, 0});
        drawFrame();
    }
}

void refresh(benchmark::State &state)
{
    HomePage home;
    for (int warmUp = 0; warmUp < 20; ++warmUp)
        home.refresh();
    const double before = residentKilobytes();
    for (auto _ : state)
        home.refresh();
    state.counters["KB_left_by_one"] = (residentKilobytes() - before) / double(state.iterations());
}

BENCHMARK(scroll)->Unit(benchmark::kMillisecond);
BENCHMARK(turnNews)->Unit(benchmark::kMillisecond);
BENCHMARK(refresh)->Unit(benchmark::kMillisecond)->Iterations(100);

void signIn()
{
    const QString user = "320106198511234023", password = "Qiro2024";
    bool answered = false;
    request<BaseServerAuth>(BaseUserLoginParam{.username = user, .password = password},
                            [&](const Reply<BaseUserLoginResultData> &reply) {
                                SecurityAuth::shared().signIn(user, password, reply.data);
                                answered = true;
                            });
    while (!answered)
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 20);
}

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
    signIn();
    benchmark::RunSpecifiedBenchmarks();
}
