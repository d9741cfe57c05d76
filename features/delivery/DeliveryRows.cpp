#include "features/delivery/AddressText.h"
#include "features/delivery/DeliveryManager.h"
#include "features/delivery/DzglViewController.h"
#include "features/delivery/Stripe.h"
#include "features/delivery/XzdzViewController.h"
#include "features/regions/BaiduLocationManager.h"
#include "features/regions/PlaceChooser.h"
#include "platform/ListView.h"
#include "platform/NotificationCenter.h"
#include "ui/BaseViewController.h"
#include "ui/Colors.h"
#include "ui/FormRows.h"
#include "ui/Toast.h"

static const QStringList ways{"邮政寄递", "网点自取"};
static const QString noStation = "暂无网点数据";

/// What the platform offers, as soon as it is known.
struct DeliveryRows::Places
{
    std::optional<QList<PostAddressModel>> addresses;
    std::optional<QList<DirectoryModel>> stations;
    int question = 0; // the last one for the addresses
    int awaited = 0;  // lists that are still to come
    bool hasAskedForStations = false;
    std::vector<DeliveryRows *> documents;
};

class DeliveryRows::PlaceRow : public TableCell
{
public:
    explicit PlaceRow(bool isStriped)
    {
        stripe_ = contentView()->add<Stripe>(true);
        stripe_->setHidden(!isStriped);
        setAccessory(Accessory::Disclosure);
        textLabel()->setFont(systemFont(15));
        textLabel()->setTextColor(darkBlackColor());
        textLabel()->setMaxLines(0);
    }

    void show(const QString &text, bool isPosted)
    {
        stripe_->setPosted(isPosted);
        textLabel()->setText(text);
        if (list())
            list()->update();
    }

private:
    std::shared_ptr<Stripe> stripe_;
};

DeliveryRows::DeliveryRows(BaseViewController &screen, const DeliveryQuestion &question, const DeliveryRows *first)
    : screen_(screen), question_(question), places_(first ? first->places_ : std::make_shared<Places>()),
      way_(make<ValueRow>("取件方式")), place_(make<PlaceRow>(!question.isPlate))
{
    place_->onTap([this] {
        if (isPlaceUnknown())
            loadMissing();
        else
            delivery_.isPosted ? chooseAddress() : chooseStation();
    });
    places_->documents.push_back(this);
    if (!first) {
        loadAddresses();
        NotificationCenter::shared().observe(places_, addressesChanged.text, [this](const auto &) { loadAddresses(); });
        screen.onReturn([this] { loadMissing(); });
    }
    settleAddress();
    settleStation();
    allow(question.canBePosted, question.canBePickedUp);
}

DeliveryRows::~DeliveryRows()
{
    std::erase(places_->documents, this);
}

std::vector<std::shared_ptr<TableCell>> DeliveryRows::rows() const
{
    return {way_, place_};
}

void DeliveryRows::allow(bool post, bool pickUp)
{
    if (!post || !pickUp)
        delivery_.isPosted = post;
    if (pickUp && !std::exchange(places_->hasAskedForStations, true))
        loadStations();
    if (post && pickUp) {
        way_->offer(ways, [this](int index) {
            delivery_.isPosted = index == 0;
            show();
            if (chosen_)
                chosen_();
        });
    } else {
        way_->setAccessory(Accessory::None);
        way_->onTap({});
    }
    show();
}

/// What failed may have come since, in a list that the user opened.
void DeliveryRows::loadMissing()
{
    if (!places_->addresses)
        loadAddresses();
    if (!places_->stations && places_->hasAskedForStations)
        loadStations();
}

/// Takes a list that is being asked for. Without it the rows offer to ask again.
template<class Record>
Answer<QList<Record>> DeliveryRows::listed(std::function<void(const QList<Record> &)> take)
{
    ++places_->awaited;
    return screen_.awaited([this, take = std::move(take)](const Reply<QList<Record>> &reply) {
        --places_->awaited;
        if (reply.ok())
            take(reply.data);
        else
            screen_.makeToast(reply.message);
        for (DeliveryRows *document : places_->documents)
            document->show();
    });
}

void DeliveryRows::loadAddresses()
{
    places_->addresses.reset();
    const int question = ++places_->question;
    const auto take = [=, this](const QList<PostAddressModel> &all) {
        if (question != places_->question)
            return;
        places_->addresses = all;
        for (DeliveryRows *document : places_->documents)
            document->settleAddress();
    };
    DeliveryManager::shared().addresses(question_, listed<PostAddressModel>(take));
}

void DeliveryRows::loadStations()
{
    const auto take = [this](const QList<ServiceMapData> &all) {
        places_->stations = placesOf(all);
        for (DeliveryRows *document : places_->documents)
            document->settleStation();
    };
    DeliveryManager::shared().stations(question_, BaiduLocationManager::shareLocation().lastPosition(),
                                       listed<ServiceMapData>(take));
}

/// A choice stays as long as there is such an address, and says what became of it.
void DeliveryRows::settleAddress()
{
    if (!places_->addresses)
        return;
    const QList<PostAddressModel> &all = *places_->addresses;
    const auto same = std::ranges::find(all, delivery_.address.sxh, &PostAddressModel::sxh);
    delivery_.address = same == all.end() ? all.value(0) : *same;
    show();
}

void DeliveryRows::settleStation()
{
    if (delivery_.station.code.isEmpty() && places_->stations)
        delivery_.station = places_->stations->value(0);
    show();
}

void DeliveryRows::show()
{
    way_->setValue(ways[delivery_.isPosted ? 0 : 1]);
    place_->show(placeText(), delivery_.isPosted);
}

/// There may be one, in a list that hasn't come.
bool DeliveryRows::isPlaceUnknown() const
{
    return delivery_.isPosted ? delivery_.address.sxh.isEmpty() && !places_->addresses
                              : delivery_.station.code.isEmpty() && !places_->stations;
}

QString DeliveryRows::placeText() const
{
    const PostAddressModel &address = delivery_.address;
    const bool isLicence = question_.businessType == u"2";
    if (isPlaceUnknown())
        return places_->awaited > 0 ? QString() : notLoaded;
    if (!delivery_.isPosted)
        return validOr(delivery_.station.name, noStation);
    if (address.sxh.isEmpty())
        return isLicence ? "点击添加邮寄地址" : "点击进入邮件地址管理";
    return QString("%1  %2\n%3").arg(address.sjrxm, address.sjrsjh, addressText(address, isLicence));
}

void DeliveryRows::chooseAddress()
{
    if (places_->addresses && places_->addresses->isEmpty()) {
        DeliveryQuestion question = question_;
        if (!question.isPlate)
            question.businessType = "2"; // also for a vehicle's permit or sticker
        return screen_.open(make<XzdzViewController>(question));
    }
    const auto chosen = screen_.whileOpen([this](const PostAddressModel &address) {
        delivery_.address = address;
        show();
    });
    screen_.open(make<DzglViewController>(question_, delivery_.address.sxh, chosen));
}

void DeliveryRows::chooseStation()
{
    if (places_->stations && places_->stations->isEmpty())
        return screen_.makeToast(noStation);
    DeliveryQuestion question = question_;
    question.businessType = "2"; // whatever the business
    choosePlace(screen_, {.title = "自取网点列表",
                          .kind = SiteKind::PickUp,
                          .nothing = noStation,
                          .mapTitle = "自取网点",
                          .find =
                              [question](const auto &phone, const auto &answer) {
                                  DeliveryManager::shared().stations(question, phone, placesFor(answer));
                              },
                          .isNear = true,
                          .chosen = screen_.whileOpen([this](const PlaceChoice &choice) {
                              delivery_.station = choice.places.first();
                              show();
                          }),
                          .current = delivery_.station.code});
}

QString DeliveryRows::fault() const
{
    if (delivery_.isPosted)
        return delivery_.address.sxh.isEmpty() ? question_.noAddress : QString();
    if (isPlaceUnknown())
        return "网点加载失败，请重新加载";
    return isValid(delivery_.station.name) ? QString() : noStation;
}
