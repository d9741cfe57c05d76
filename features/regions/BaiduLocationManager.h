#pragma once

#include "platform/Location.h"

#include <QString>

/// Where the phone is, as an address.
class BaiduLocationManager
{
public:
    /// Without an error text the address is good; with one it may be missing.
    using LocationReply = std::function<void(const std::optional<Address> &address, const QString &error)>;
    using PositionReply = std::function<void(const std::optional<Coordinate> &position, const QString &error)>;

    static BaiduLocationManager &shareLocation();

    /// Every caller is answered once. While the phone is being located for another caller the answer comes before this
    /// call returns: the last good address, and "定位中" as its error.
    void getLocation(LocationReply reply);
    /// The same, but a caller who comes while the phone is being located waits for the new address.
    void awaitLocation(LocationReply reply);
    /// The same for who needs no address: none has to be looked up first.
    void awaitPosition(PositionReply reply);
    const std::optional<Coordinate> &lastPosition() const { return place_; }
    /// The last good address.
    const std::optional<Address> &currentGeoResult() const { return current_; }

    /// Locates the phone and tells this and every later position, before its address is known.
    void getUserLocation(std::function<void(const Coordinate &)> receiver);

    /// Hands the way to a place over to the phone's navigation app, which starts from where the phone is. False
    /// where there is none.
    static bool showNavigation(const Coordinate &end);

private:
    void located(const Fix &fix);
    void findAddress(const Coordinate &position, const LocationReply &reply);

    std::optional<Address> current_;
    std::optional<Coordinate> place_;
    std::function<void(const Coordinate &)> coordinateReceiver_;
    std::vector<PositionReply> waitingForPosition_;
    std::vector<LocationReply> waiting_; // while the phone is being located
};
