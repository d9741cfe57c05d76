// Where documents are sent or picked up. What other rooms and features may use.
#pragma once

#include "core/Reply.h"
#include "features/regions/DirectoryModel.h"

class BaseViewController;
class TableCell;
class ValueRow;

/// The user's postal addresses.
void openAddresses(BaseViewController &from);

struct PostAddressModel
{
    QString sxh; // its number on the server
    QString sjrxm, sjrsjh, sjrlxdh;
    QString dqsf, dqcs, dqqh, dqjd; // province, city, district, street
    QString dqsfxzqh, dqcsxzqh, dqqhxzqh;
    QString sjrdz, sjryzbm;
    QString mrdz;   // "1": the default address
    QString ltbmbh; // the entry of the post's own list of addresses
};
BOOST_DESCRIBE_STRUCT(PostAddressModel, (),
                      (sxh, sjrxm, sjrsjh, sjrlxdh, dqsf, dqcs, dqqh, dqjd, dqsfxzqh, dqcsxzqh, dqqhxzqh, sjrdz,
                       sjryzbm, mrdz, ltbmbh))

/// The business whose document is on its way.
struct DeliveryQuestion
{
    QString fzjg;         // its office
    QString businessType; // "1" a vehicle's, "2" a licence's
    QString gnid;
    bool isPlate = false; // plates are handed out at stations of their own
    bool canBePosted = true, canBePickedUp = true;
};

/// By post to the address, or else to be picked up at the station.
struct Delivery
{
    bool isPosted = true;
    PostAddressModel address;
    DirectoryModel station;
};

/// The rows of a form in which the user says how he gets the document, and where.
class DeliveryRows
{
public:
    DeliveryRows(BaseViewController &screen, const DeliveryQuestion &question);

    std::vector<std::shared_ptr<TableCell>> rows() const;
    const Delivery &delivery() const { return delivery_; }
    /// What to toast in place of sending the form, or nothing.
    QString fault() const;

private:
    Delivery delivery_;
    std::shared_ptr<ValueRow> way_;
};

/// In yuan; `mailType` is the yjlx of the business.
void findPostage(const DeliveryQuestion &question, const PostAddressModel &address, const QString &mailType,
                 Answer<QString> answer);
/// The row of a page that confirms the delivery. An empty postage is not known.
std::shared_ptr<TableCell> deliveryRow(const Delivery &delivery, const QString &postage);
