#pragma once

struct Coordinate
{
    double latitude = 0, longitude = 0;
    bool operator==(const Coordinate &) const = default;
};

double metresBetween(const Coordinate &one, const Coordinate &other); // as the crow flies

struct Fix
{
    std::optional<Coordinate> position; // none when the phone could not be located
    bool denied = false;                // because its owner does not allow it
};
using FixReply = std::function<void(const Fix &)>;

// Finds the phone once. The reply comes later, never from within this call.
void locate(FixReply reply);

// What an address search may find wrong. The numbers are those of the map service.
enum class GeocodeError {
    None,
    AmbiguousWord,
    AmbiguousAddress,
    NoBusesInCity,
    NoBusesBetweenCities,
    NothingFound,
    TooNear,
    Unknown
};

struct Address
{
    QString province, city;
    Coordinate location;
    QString address; // all of it in one text
};
using AddressReply = std::function<void(const Address &, GeocodeError)>;

// The address at a place. False when the search does not start; the reply then never comes.
bool reverseGeocode(const Coordinate &place, AddressReply reply);

// Who answers. Without an own provider, the system's position service locates, and no address is ever found.
void setPositionProvider(std::function<void(FixReply reply)> provider);
void setGeocodeProvider(std::function<bool(const Coordinate &place, AddressReply reply)> provider);
