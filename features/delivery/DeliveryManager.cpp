#include "features/delivery/DeliveryManager.h"

#include "features/delivery/Provinces.h"
#include "ui/Text.h"

namespace {

struct StationParam
{
    QString fzjg, gps;
};
BOOST_DESCRIBE_STRUCT(StationParam, (), (fzjg, gps))

struct UseraddressGetpriceParam
{
    QString sfdm, dqcs, fzjg, yjlx;
};
BOOST_DESCRIBE_STRUCT(UseraddressGetpriceParam, (), (sfdm, dqcs, fzjg, yjlx))

// clang-format off
struct UserAddressListService     : Service<"/useraddress/list", QList<PostAddressModel>> {};
struct PlatesiteService           : Service<"/map/platesite", QList<ServiceMapData>> {};
struct CertsiteService            : Service<"/map/certsite", QList<ServiceMapData>> {};
struct UseraddressGetpriceService : Service<"/useraddress/getprice", QString> {};
// clang-format on

Ticket ticketFor(const DeliveryQuestion &question)
{
    return {.businessType = question.businessType, .businessTypeFzjg = question.fzjg};
}

/// Null for a province that has another name there than the post knows.
QString codeOf(const QString &province)
{
    const auto found = std::ranges::find(provinces, province, &Province::name);
    return found == std::end(provinces) ? QString() : found->code;
}

} // namespace

void DeliveryManager::addresses(const DeliveryQuestion &question, Answer<QList<PostAddressModel>> result)
{
    const auto sorted = [result = std::move(result)](Reply<QList<PostAddressModel>> reply) {
        for (const PostAddressModel &address : std::exchange(reply.data, {}))
            address.isDefault() ? reply.data.prepend(address) : reply.data.append(address);
        result(reply);
    };
    request<UserAddressListService>(BaseParam{}, ticketFor(question), sorted);
}

void DeliveryManager::stations(const DeliveryQuestion &question, const std::optional<Coordinate> &phone,
                               Answer<QList<ServiceMapData>> result)
{
    const StationParam near{question.fzjg, gpsOf(phone.value_or(Coordinate{}))};
    if (question.isPlate)
        request<PlatesiteService>(near, ticketFor(question), std::move(result));
    else
        request<CertsiteService>(near, ticketFor(question), std::move(result));
}

void DeliveryManager::postage(const DeliveryQuestion &question, const QString &gnid, const PostAddressModel &address,
                              const QString &yjlx, Answer<QString> result)
{
    Ticket ticket = ticketFor(question);
    ticket.gnid = gnid;
    request<UseraddressGetpriceService>(
        UseraddressGetpriceParam{codeOf(address.dqsf), filterValidStr(address.dqcs), question.fzjg, yjlx}, ticket,
        std::move(result));
}
