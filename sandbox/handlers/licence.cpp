#include "sandbox/Handler.h"
#include "sandbox/World.h"

#include <QtGui/QImage>

// Licences renewed, replaced and extended, and their photos.
namespace sandbox {

namespace {

struct Business
{
    QString name, function;
    QString reminder = {}; // open to whoever has been reminded of it, or to everybody
    QString otherwise = {};
};

const Business renewal{"期满换证", "2001", "2009", "驾驶证有效期满前90日内方可办理期满换证"}, lost{"遗失补证", "2003"},
    damaged{"损毁换证", "2013"}, overAge{"超龄换证", "2002", "2026", "您的年龄未达到60周岁，无需办理超龄换证"},
    renewalLater{"延期换证", "2004", "2009", "驾驶证有效期满前90日内方可办理延期换证"},
    reviewLater{"延期审验", "2012", "2006", "您的驾驶证目前无需审验"},
    certificateLater{"延期提交身体证明", "2006", "2002", "您目前无需提交身体条件证明"},
    newPhoto{"提交驾驶证照片", "2008"};

const QStringList reasons{"出国（境）", "服兵役", "其他"};

// The photos that came last, each good for one application.
struct Uploads
{
    QMap<QString, QByteArray> proofs, portraits; // by running app
};

// Why he may not apply, or nothing.
QString objection(const Call &call, const Business &business)
{
    const World &world = call.state<World>();
    const auto licence = world.licenceOf(call.user);
    if (!licence)
        return "您还未绑定驾驶证";
    const auto reminds = [&](const serviceMessagesData &message) { return message.ywlx == business.reminder; };
    if (!business.reminder.isEmpty() && !std::ranges::any_of(licence->serviceMessages, reminds))
        return business.otherwise;
    const auto isUnderWay = [&](const Application &filed) {
        return filed.user == call.user && filed.function == business.function && filed.returned.isEmpty() &&
               !filed.isDone();
    };
    return std::ranges::any_of(world.applications, isUnderWay) ? "您的" + business.name + "申请正在办理中，请勿重复提交"
                                                               : QString();
}

QJsonObject facts(const Call &call, const Business &business)
{
    const Licence &licence = call.state<World>().licences[call.user];
    QJsonObject record = toJson(licence.record);
    record["xm"] = licence.name;
    record["sjhm"] = licence.contact.phone;
    record["lxzsxxdz"] = licence.contact.address;
    return {{"ywmc", business.name}, {"gnid", business.function}, {"sfzmhm", call.user}, {"drv", record}};
}

Handler::Function checkRenewal(const Business &business)
{
    return [&business](Call &call) -> Answer {
        if (const QString why = objection(call, business); !why.isEmpty())
            return refused(why);
        QJsonObject answer = facts(call, business);
        answer["gbf"] = "10";
        answer["hzywsfzq"] = "1";
        if (&business == &overAge) {
            // Buses and lorries are for the young.
            const QString classes = call.state<World>().licences[call.user].record.zjcx;
            answer["zjcx2"] = classes.first(2);
            answer["xzjcx"] = "C1" + classes.mid(2);
            answer["hz"] = "1";
        }
        return answer;
    };
}

Handler::Function checkExtension(const Business &business)
{
    return [&business](Call &call) -> Answer {
        if (const QString why = objection(call, business); !why.isEmpty())
            return refused(why);
        QJsonArray offered;
        for (const QString &reason : reasons)
            offered += QJsonObject{{"yqyyKey", QString::number(offered.size() + 1)}, {"yqyyValue", reason}};
        QJsonObject answer = facts(call, business);
        answer["appyqyy"] = offered;
        return answer;
    };
}

Answer file(const Call &call, const Business &business, Application application)
{
    application.user = call.user;
    application.office = call.office();
    application.function = business.function;
    application.name = business.name;
    return QJsonValue(call.state<World>().file(application));
}

Handler::Function saveRenewal(const Business &business)
{
    return [&business](Call &call) -> Answer {
        if (const QString why = objection(call, business); !why.isEmpty())
            return refused(why);
        if (!call.hasSmsCode())
            return refused("验证码错误");
        const QString place = call.state<World>().destination(call.user, call.text("sxh"), call.text("wddm"));
        if (place.isEmpty())
            return refused("请选择取件方式");
        if (&business == &overAge && call.text("xzjcx").isEmpty())
            return refused("请选择降级后车型");
        return file(call, business, {.isPosted = !call.text("sxh").isEmpty(), .place = place});
    };
}

Handler::Function saveExtension(const Business &business)
{
    return [&business](Call &call) -> Answer {
        const QByteArray proof = call.state<Uploads>().proofs.take(call.visitor);
        if (const QString why = objection(call, business); !why.isEmpty())
            return refused(why);
        if (!call.hasSmsCode())
            return refused("验证码错误");
        if (proof.isEmpty())
            return refused("请先上传延期事由证明照片");
        const int reason = call.text("yqyy").toInt() - 1;
        if (reason < 0 || reason >= reasons.size())
            return refused("请选择延期原因");
        const bool isOther = reason == reasons.size() - 1;
        return file(call, business, {.detail = isOther ? call.text("qtyy") : reasons[reason]});
    };
}

// As the offices take them.
bool isAcceptable(const QByteArray &photo)
{
    constexpr int widest = 720, most = 1024 * 1024;
    const QImage image = QImage::fromData(photo, "JPEG");
    return !image.isNull() && image.width() <= widest && photo.size() <= most;
}

Handler::Function keepPhoto(QMap<QString, QByteArray> Uploads::*kind)
{
    return [kind](Call &call) -> Answer {
        if (call.files.size() != 1 || !isAcceptable(call.files.front().bytes))
            return refused("照片不符合要求");
        (call.state<Uploads>().*kind)[call.visitor] = call.files.front().bytes;
        return QJsonValue(QString::number(QDateTime::currentSecsSinceEpoch()));
    };
}

Answer photoState(Call &call)
{
    const World &world = call.state<World>();
    QJsonArray flows;
    for (const Application &filed : world.applications)
        if (filed.user == call.user && filed.function == newPhoto.function && !filed.isDone())
            flows.prepend(QJsonObject{
                {"wwlsh", filed.number}, {"sqsj", filed.filedAt}, {"ywzt", filed.steps()[filed.currentStep()].name}});
    return QJsonObject{{"canDo", "1"}, {"xm", world.licences.value(call.user).name}, {"zt", "正常"}, {"flows", flows}};
}

Answer savePhoto(Call &call)
{
    if (call.state<Uploads>().portraits.take(call.visitor).isEmpty())
        return refused("请先上传驾驶证照片");
    file(call, newPhoto, {});
    return photoState(call);
}

Answer rules(Call &)
{
    return Answer::page(
        phonePage("<h3>机动车驾驶证业务申告</h3><p>有下列情形之一的，不得申请机动车驾驶证业务：</p>"
                  "<p>一、有器质性心脏病、癫痫病、美尼尔氏症、眩晕症、癔病、震颤麻痹、精神病、痴呆以及影响肢体"
                  "活动的神经系统疾病等妨碍安全驾驶疾病的；</p>"
                  "<p>二、三年内有吸食、注射毒品行为或者解除强制隔离戒毒措施未满三年的；</p>"
                  "<p>三、驾驶证被依法扣押、扣留、暂扣期间的；</p>"
                  "<p>四、有未处理的道路交通安全违法行为或者交通事故的。</p>"));
}

const Handler handlers[] = {
    {"/hz/initQmhz", checkRenewal(renewal)},
    {"/hz/initYsbz", checkRenewal(lost)},
    {"/hz/initShhz", checkRenewal(damaged)},
    {"/hz/initClhz", checkRenewal(overAge)},
    {"/hz/saveQmhz", saveRenewal(renewal)},
    {"/hz/saveYsbz", saveRenewal(lost)},
    {"/hz/saveShhz", saveRenewal(damaged)},
    {"/hz/saveClhz", saveRenewal(overAge)},
    {"/yq/initYqhz", checkExtension(renewalLater)},
    {"/yq/initYqsy", checkExtension(reviewLater)},
    {"/yq/initYqstzm", checkExtension(certificateLater)},
    {"/yq/uploadImage", keepPhoto(&Uploads::proofs)},
    {"/yq/saveYqhz", saveExtension(renewalLater)},
    {"/yq/saveYqsy", saveExtension(reviewLater)},
    {"/yq/saveYqstzm", saveExtension(certificateLater)},
    {"/userinfo/initTjzp", photoState},
    {"/userinfo/uploaddrvImage", keepPhoto(&Uploads::portraits)},
    {"/userinfo/saveTjzp", savePhoto},
    {"/static/page/jsz_rule.html", rules, Access::Open},
};

} // namespace

} // namespace sandbox
