#include "platform/Route.h"

#include "platform/Timer.h"

static std::function<void(const Coordinate &, const Coordinate &, RouteReply)> provider;

void setRouteProvider(std::function<void(const Coordinate &, const Coordinate &, RouteReply)> answers)
{
    provider = std::move(answers);
}

void findDrivingRoute(const Coordinate &from, const Coordinate &to, RouteReply reply)
{
    if (provider)
        return provider(from, to, std::move(reply));
    runLater(0, [reply = std::move(reply)] { reply(std::nullopt); });
}
