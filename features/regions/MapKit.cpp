#include "core/BaseManager.h"
#include "features/regions/regions.h"

namespace {

struct GeocodeParam
{
    double latitude, longitude;
};
BOOST_DESCRIBE_STRUCT(GeocodeParam, (), (latitude, longitude))

struct GeocodeResultData
{
    QString province, city, address;
};
BOOST_DESCRIBE_STRUCT(GeocodeResultData, (), (province, city, address))

struct GeocodeService : Service<"/map/reverseGeocode", GeocodeResultData, Host::National>
{
    static constexpr bool needsData = true;
};

GeocodeError errorOf(int codeIndex)
{
    switch (codeIndex) {
    case ResultCodeList::Success:
        return GeocodeError::None;
    case ResultCodeList::NoData:
        return GeocodeError::NothingFound;
    default:
        return GeocodeError::Unknown;
    }
}

bool askPlatform(const Coordinate &place, AddressReply reply)
{
    const auto answered = [place, reply = std::move(reply)](const Reply<GeocodeResultData> &found) {
        const auto &[province, city, address] = found.data;
        reply({province, city, place, address}, errorOf(found.codeIndex));
    };
    request<GeocodeService>(GeocodeParam{place.latitude, place.longitude}, Ticket{.encType = "1"}, answered);
    return true;
}

} // namespace

void startMapKit()
{
    setGeocodeProvider(askPlatform);
}
