#pragma once

#include "features/delivery/delivery.h"
#include "features/document_replacement/BhphBusinessModel.h"
#include "features/document_replacement/document_replacement.h"

/// What plates, permits and stickers don't have in common. Where the same thing is replaced and exchanged, the server
/// offers both in this order.
struct ReplacementKind
{
    BusinessStyle style;
    QString gnid;           // of its SMS, postage and submission
    QString document;       // as the titles above its delivery call it
    QString material = {};  // what to bring
    QString name = {};      // or else it is called as the server says
    QString submitted = {}; // its name on the last page, where that differs
};
const ReplacementKind &replacementKind(BusinessStyle style, int number);

/// A finished application for one vehicle.
struct BhphSubmitModel
{
    ReplacementKind kind;
    vehsData car;
    BhphBusinessModel business;
    Appywyy ywyy;
    Appsqyy sqyy;
    Delivery delivery;
    std::optional<Delivery> temporaryPlate;

    QString name() const;
    QString submittedName() const;
    Money fee() const;
    /// All that is on its way, as the bill wants it.
    std::vector<DeliveredItem> items() const;
    DeliveryQuestion deliveryQuestion() const { return {.fzjg = car.fzjg, .businessType = "1"}; }
};
