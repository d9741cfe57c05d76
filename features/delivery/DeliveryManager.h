#pragma once

#include "core/BaseManager.h"
#include "features/delivery/delivery.h"

/// Addresses, stations and postage. The question says for which business they are wanted; an empty one is for the
/// user's own address book.
class DeliveryManager : public BaseManager<DeliveryManager>
{
public:
    /// The default address comes first.
    void addresses(const DeliveryQuestion &question, Answer<QList<PostAddressModel>> result);
    /// In the platform's order.
    void stations(const DeliveryQuestion &question, const std::optional<Coordinate> &phone,
                  Answer<QList<ServiceMapData>> result);
    /// In yuan. `yjlx` is the kind of mail.
    void postage(const DeliveryQuestion &question, const QString &gnid, const PostAddressModel &address,
                 const QString &yjlx, Answer<QString> result);
};
