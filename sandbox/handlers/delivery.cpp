#include "sandbox/Handler.h"
#include "sandbox/World.h"

// Where documents are sent or picked up, and what the post takes.
namespace sandbox {

namespace {

Answer addresses(Call &call)
{
    return call.state<World>().addresses[call.user];
}

Answer save(Call &call)
{
    const PostalAddress address = call.model<PostalAddress>();
    if (address.dqjd.isEmpty() || address.dqsf.isEmpty())
        return refused("地址信息有误");
    return call.state<World>().save(call.user, address) ? Answer() : refused("该地址不存在");
}

Answer remove(Call &call)
{
    const auto isMeant = [&](const PostalAddress &address) { return address.sxh == call.text("sxh"); };
    return call.state<World>().addresses[call.user].removeIf(isMeant) ? Answer() : refused("该地址不存在");
}

Answer makeDefault(Call &call)
{
    for (PostalAddress &address : call.state<World>().addresses[call.user])
        address.mrdz = address.sxh == call.text("sxh") ? "1" : "0";
    return {};
}

Answer postage(Call &call)
{
    if (call.text("sfdm").isEmpty())
        return refused("该地址暂不支持邮寄");
    if (call.text("yjlx") == u"1") // a temporary plate by itself
        return QJsonValue("12.50");
    return QJsonValue(call.text("sfdm") == u"32" ? "8" : "15");
}

// What the post would say of a street: for any but the shortest it knows two places that begin like it.
Answer matches(Call &call)
{
    const QString street = call.text("detailInfo").trimmed();
    QJsonArray found;
    if (street.size() > 2)
        for (const char *building : {"1号楼", "2号楼"})
            found += QJsonObject{{"code", call.text("county") + QString::number(found.size() + 1)},
                                 {"address", street + building}};
    Answer answer;
    answer.members = {{"result", found}};
    return answer;
}

const Handler handlers[] = {
    {"/useraddress/list", addresses},    {"/useraddress/saveaddress", save},
    {"/useraddress/deladdress", remove}, {"/useraddress/defaultaddress", makeDefault},
    {"/useraddress/getprice", postage},  {"address/getaway", matches, Access::Open},
};

} // namespace

} // namespace sandbox
