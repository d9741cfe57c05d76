// Where documents are sent or picked up. What other rooms and features may use.
#pragma once

#include "core/Json.h"
#include "core/Reply.h"
#include "features/regions/DirectoryModel.h"
#include "ui/Form.h"
#include "ui/Money.h"

class BaseViewController;
class LinesRow;
class ValueRow;

/// The user's postal addresses.
void openAddresses(BaseViewController &from);

struct PostAddressModel
{
    QString sxh; // its number on the server; none for an address that is still to be saved
    QString sjrxm, sjrsjh, sjrlxdh;
    QString dqsf, dqcs, dqqh, dqjd; // province, city, district, street
    QString dqsfxzqh, dqcsxzqh, dqqhxzqh;
    QString sjrdz, sjryzbm;
    QString mrdz;   // "1": the default address
    QString ltbmbh; // the entry of the post's own list of addresses

    bool isDefault() const { return mrdz == u"1"; }
};
BOOST_DESCRIBE_STRUCT(PostAddressModel, (),
                      (sxh, sjrxm, sjrsjh, sjrlxdh, dqsf, dqcs, dqqh, dqjd, dqsfxzqh, dqcsxzqh, dqqhxzqh, sjrdz,
                       sjryzbm, mrdz, ltbmbh))

/// The document that is on its way.
struct DeliveryQuestion
{
    QString fzjg;         // the office of the vehicle or licence
    QString businessType; // "1" a vehicle's, "2" a licence's
    bool isPlate = false; // plates are handed out at stations of their own
    bool canBePosted = true, canBePickedUp = true;
    QString noAddress = "请选择邮寄地址"; // what to toast then
};

/// By post to the address, or else to be picked up at the station.
struct Delivery
{
    bool isPosted = true;
    PostAddressModel address; // its sxh is what an application names
    DirectoryModel station;   // and its code
};

/// Two rows of a form in which the user says how he gets a document, and where. They load, preselect and change their
/// texts by themselves. A member of the screen:
///
///     delivery_ = std::make_unique<DeliveryRows>(*this, DeliveryQuestion{.fzjg = car.fzjg, .businessType = "1"});
///     form_->setSections({{.rows = {reason_}}, {.rows = delivery_->rows()}});
class DeliveryRows
{
public:
    /// A second document of the same form shares the addresses and stations of the first, not the choice.
    DeliveryRows(BaseViewController &screen, const DeliveryQuestion &question, const DeliveryRows *first = nullptr);
    DeliveryRows(const DeliveryRows &) = delete;
    DeliveryRows &operator=(const DeliveryRows &) = delete;
    ~DeliveryRows();

    std::vector<std::shared_ptr<TableCell>> rows() const;
    /// Runs when the user has chosen the way: for what else depends on it.
    void onWay(std::function<void()> chosen) { chosen_ = std::move(chosen); }
    /// What the rest of the form leaves open.
    void allow(bool post, bool pickUp);
    const Delivery &delivery() const { return delivery_; }
    /// What to toast in place of going on, or nothing.
    QString fault() const;

private:
    class PlaceRow;
    struct Places;

    void loadMissing();
    template<class Record>
    Answer<QList<Record>> listed(std::function<void(const QList<Record> &)> take);
    void loadAddresses();
    void loadStations();
    void settleAddress();
    void settleStation();
    void show();
    bool isPlaceUnknown() const;
    QString placeText() const;
    void chooseAddress();
    void chooseStation();

    BaseViewController &screen_;
    DeliveryQuestion question_;
    Delivery delivery_;
    std::shared_ptr<Places> places_;
    std::shared_ptr<ValueRow> way_;
    std::shared_ptr<PlaceRow> place_;
    std::function<void()> chosen_;
};

/// A document on the page that confirms its delivery.
struct DeliveredItem
{
    QString name; // "号牌" where there are several, else nothing
    Delivery delivery;
    QString yjlx = "0"; // the kind of mail
    std::optional<Money> postage{};
};
/// Where it goes, and the postage as far as it is known, for a vehicle's document on a page that only shows it.
FormSection deliverySection(const DeliveredItem &item);

/// Where everything goes, what the post takes for it, and the total, unless all is picked up. Asks for the postage by
/// itself. A member of the screen.
class DeliveryBill
{
public:
    /// `gnid` is the business function id, and the fee what the documents cost together.
    DeliveryBill(BaseViewController &screen, const DeliveryQuestion &question, const QString &gnid, Money fee,
                 std::vector<DeliveredItem> items);
    DeliveryBill(const DeliveryBill &) = delete;
    DeliveryBill &operator=(const DeliveryBill &) = delete;

    /// For a row of its own.
    QString feeText() const;
    /// One for each document; the total stands in the last.
    std::vector<FormSection> sections() const { return sections_; }
    /// With what is known of their postage.
    const std::vector<DeliveredItem> &items() const { return items_; }

private:
    std::optional<Money> priceOf(Money amount) const;
    bool isLicence() const { return question_.businessType == u"2"; }
    void askForPostage(std::size_t index);
    void showTotal();

    BaseViewController &screen_;
    const DeliveryQuestion question_;
    const QString gnid_;
    const std::optional<Money> fee_;
    std::vector<DeliveredItem> items_;
    std::vector<std::shared_ptr<LinesRow>> rows_; // one for each
    std::vector<FormSection> sections_;
    std::shared_ptr<ValueRow> total_;
};
