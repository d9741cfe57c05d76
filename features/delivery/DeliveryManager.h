#pragma once

#include "core/BaseManager.h"
#include "features/delivery/delivery.h"

/// Posted after the user's addresses may have changed.
inline constexpr Path addressesChanged = "reloadYZJDAddressList";

/// A province, city or district: its code and its name.
struct Division
{
    QString key, value;
};
BOOST_DESCRIBE_STRUCT(Division, (), (key, value))

/// What the post's own list of addresses has for a street that somebody typed.
struct MatchedAddress
{
    QString code, address;
};
BOOST_DESCRIBE_STRUCT(MatchedAddress, (), (code, address))
struct AddressMatches
{
    QList<MatchedAddress> result;
};
BOOST_DESCRIBE_STRUCT(AddressMatches, (), (result))

/// Addresses, stations and postage. The question says for which business they are wanted; an empty one is for the
/// user's own address book.
class DeliveryManager : public BaseManager<DeliveryManager>
{
public:
    /// The default address comes first.
    void addresses(const DeliveryQuestion &question, Answer<QList<PostAddressModel>> result);
    /// A new address, or a change of the one with its number.
    void save(const DeliveryQuestion &question, const PostAddressModel &address, Answer<Nothing> result);
    /// `heir`, if any, is then the default address.
    void remove(const DeliveryQuestion &question, const QString &sxh, const QString &heir, Answer<Nothing> result);
    /// The cities of a province, or the districts of a city.
    void partsOf(const Division &whole, Answer<QList<Division>> result);
    /// Asks the post which addresses look like this one.
    void checkAddress(const PostAddressModel &address, Answer<AddressMatches> result);

    /// In the platform's order.
    void stations(const DeliveryQuestion &question, const std::optional<Coordinate> &phone,
                  Answer<QList<ServiceMapData>> result);
    /// In yuan. `yjlx` is the kind of mail.
    void postage(const DeliveryQuestion &question, const QString &gnid, const PostAddressModel &address,
                 const QString &yjlx, Answer<QString> result);
};
