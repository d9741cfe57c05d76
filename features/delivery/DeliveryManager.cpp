#include "features/delivery/DeliveryManager.h"

#include "features/delivery/Provinces.h"
#include "platform/Preferences.h"
#include "ui/Text.h"

namespace {

struct AddressNumberParam
{
    QString sxh;
};
BOOST_DESCRIBE_STRUCT(AddressNumberParam, (), (sxh))

/// Whose name and phone stand on it is the account's to say.
struct UseraddressSaveaddressParam
{
    QString sxh, sjrdz, sjryzbm, sjrlxdh, mrdz, dqsf, dqcs, dqqh, dqjd, dqsfxzqh, dqcsxzqh, dqqhxzqh, ltbmbh;
};
BOOST_DESCRIBE_STRUCT(UseraddressSaveaddressParam, (),
                      (sxh, sjrdz, sjryzbm, sjrlxdh, mrdz, dqsf, dqcs, dqqh, dqjd, dqsfxzqh, dqcsxzqh, dqqhxzqh,
                       ltbmbh))

struct UseraddressSubcityParam
{
    QString xzqh;
};
BOOST_DESCRIBE_STRUCT(UseraddressSubcityParam, (), (xzqh))

struct AddressCheckQuery
{
    QString prov, city, county, detailInfo, t;
};
BOOST_DESCRIBE_STRUCT(AddressCheckQuery, (), (prov, city, county, detailInfo, t))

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

constexpr ShownAt addressBook{"“邮寄地址”", notify<addressesChanged>};
// clang-format off
struct UserAddressListService           : Service<"/useraddress/list", QList<PostAddressModel>> {};
struct UseraddressSaveaddressService    : Submission<"/useraddress/saveaddress", "保存邮寄地址", addressBook> {};
struct UseraddressDeladdressService     : Submission<"/useraddress/deladdress", "删除邮寄地址", addressBook> {};
struct UseraddressDefaultaddressService : Submission<"/useraddress/defaultaddress", "设置默认地址", addressBook> {};
struct UseraddressSubcityService        : Service<"/useraddress/subcity", QList<Division>> {};
struct PlatesiteService                 : Service<"/map/platesite", QList<ServiceMapData>> {};
struct CertsiteService                  : Service<"/map/certsite", QList<ServiceMapData>> {};
struct UseraddressGetpriceService       : Service<"/useraddress/getprice", QString> {};
// clang-format on

Ticket ticketFor(const DeliveryQuestion &question)
{
    return {.businessType = question.businessType, .businessTypeFzjg = question.fzjg};
}

/// That there is no data is an answer too.
template<class Record>
Answer<QList<Record>> orNone(Answer<QList<Record>> result)
{
    return [result = std::move(result)](Reply<QList<Record>> reply) {
        if (reply.codeIndex == ResultCodeList::NoData)
            reply = {.codeIndex = ResultCodeList::Success};
        result(reply);
    };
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
    request<UserAddressListService>(BaseParam{}, ticketFor(question), orNone<PostAddressModel>(sorted));
}

void DeliveryManager::save(const DeliveryQuestion &question, const PostAddressModel &address, Answer<Nothing> result)
{
    const UseraddressSaveaddressParam param{.sxh = address.sxh,
                                            .sjrdz = address.sjrdz,
                                            .sjryzbm = address.sjryzbm,
                                            .sjrlxdh = address.sjrlxdh,
                                            .mrdz = address.mrdz,
                                            .dqsf = address.dqsf,
                                            .dqcs = address.dqcs,
                                            .dqqh = filterValidStr(address.dqqh),
                                            .dqjd = address.dqjd,
                                            .dqsfxzqh = address.dqsfxzqh,
                                            .dqcsxzqh = address.dqcsxzqh,
                                            .dqqhxzqh = address.dqqhxzqh,
                                            .ltbmbh = address.ltbmbh};
    request<UseraddressSaveaddressService>(param, ticketFor(question), std::move(result));
}

void DeliveryManager::remove(const DeliveryQuestion &question, const QString &sxh, const QString &heir,
                             Answer<Nothing> result)
{
    const auto handOver = [heir] {
        request<UseraddressDefaultaddressService>(AddressNumberParam{heir}, Answer<Nothing>());
    };
    const auto handOverIfGone = [handOver](const Reply<QList<PostAddressModel>> &left) {
        if (left.ok() && std::ranges::none_of(left.data, &PostAddressModel::isDefault))
            handOver();
    };
    const auto removed = [=, this, result = std::move(result)](const Reply<Nothing> &reply) {
        if (reply.ok() && !heir.isEmpty())
            handOver();
        else if (reply.isUnknown && !heir.isEmpty())
            addresses(question, handOverIfGone);
        result(reply);
    };
    request<UseraddressDeladdressService>(AddressNumberParam{sxh}, ticketFor(question), removed);
}

void DeliveryManager::partsOf(const Division &whole, Answer<QList<Division>> result)
{
    request<UseraddressSubcityService>(UseraddressSubcityParam{whole.key}, orNone(std::move(result)));
}

/// The setting "post", or QIRO_POST in the environment, names the post's own service.
void DeliveryManager::checkAddress(const PostAddressModel &address, Answer<AddressMatches> result)
{
    static const QStringList municipalities{"11", "12", "31", "50"};
    const QString &province = address.dqsfxzqh;
    const QString platform = SecurityAuth::shared().nationalUrl();
    const QString post = qEnvironmentVariable("QIRO_POST", Preferences::shared().value("post").toString());
    const AddressCheckQuery query{.prov = province,
                                  .city = municipalities.contains(province) ? province : address.dqcsxzqh,
                                  .county = address.dqqhxzqh,
                                  .detailInfo = address.dqjd,
                                  .t = QString::number(QDateTime::currentSecsSinceEpoch())};
    fetch<AddressMatches>(withSlash(validOr(post, platform)) + "address/getaway", query, std::move(result));
}

void DeliveryManager::stations(const DeliveryQuestion &question, const std::optional<Coordinate> &phone,
                               Answer<QList<ServiceMapData>> result)
{
    const StationParam near{question.fzjg, gpsOf(phone.value_or(Coordinate{}))};
    if (question.isPlate)
        request<PlatesiteService>(near, ticketFor(question), orNone(std::move(result)));
    else
        request<CertsiteService>(near, ticketFor(question), orNone(std::move(result)));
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
