#include "platform/Location.h"

#include "platform/Timer.h"

#include <QGeoPositionInfoSource>

double metresBetween(const Coordinate &one, const Coordinate &other)
{
    return QGeoCoordinate(one.latitude, one.longitude).distanceTo({other.latitude, other.longitude});
}

static constexpr int patience = 15000; // milliseconds for the first fix

// Somebody at a desk may say where he wants to be: "32.05,118.78".
static std::optional<Coordinate> chosenPlace()
{
    const QStringList numbers = qEnvironmentVariable("QIRO_POSITION").split(',');
    bool isLatitude = false, isLongitude = false;
    const Coordinate place{numbers.first().toDouble(&isLatitude), numbers.last().toDouble(&isLongitude)};
    return numbers.size() == 2 && isLatitude && isLongitude ? std::optional(place) : std::nullopt;
}

static void askSystem(FixReply reply)
{
    if (const auto place = chosenPlace())
        return reply({.position = place});
    // The position service is a plug-in, loaded here and let go with its answer.
    QGeoPositionInfoSource *source = QGeoPositionInfoSource::createDefaultSource(nullptr);
    if (!source)
        return reply({});
    const auto finish = [source, reply = std::move(reply)](const Fix &fix) {
        source->disconnect();
        source->deleteLater();
        reply(fix);
    };
    QObject::connect(source, &QGeoPositionInfoSource::positionUpdated, source, [finish](const QGeoPositionInfo &info) {
        finish({.position = Coordinate{info.coordinate().latitude(), info.coordinate().longitude()}});
    });
    QObject::connect(source, &QGeoPositionInfoSource::errorOccurred, source,
                     [finish](QGeoPositionInfoSource::Error error) {
                         finish({.denied = error == QGeoPositionInfoSource::AccessError});
                     });
    if (source->supportedPositioningMethods() == QGeoPositionInfoSource::NoPositioningMethods)
        return finish({}); // the plug-in is there but its service is not, which it would report only after its time-out
    source->requestUpdate(patience);
}

static std::function<void(FixReply)> positionProvider = askSystem;
static std::function<bool(const Coordinate &, AddressReply)> geocodeProvider;

void setPositionProvider(std::function<void(FixReply reply)> provider)
{
    positionProvider = provider ? std::move(provider) : askSystem;
}

void setGeocodeProvider(std::function<bool(const Coordinate &place, AddressReply reply)> provider)
{
    geocodeProvider = std::move(provider);
}

void locate(FixReply reply)
{
    runLater(0, [reply = std::move(reply)] { positionProvider(reply); });
}

bool reverseGeocode(const Coordinate &place, AddressReply reply)
{
    return geocodeProvider && geocodeProvider(place, std::move(reply));
}
