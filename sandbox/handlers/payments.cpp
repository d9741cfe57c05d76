#include "sandbox/Payments.h"
#include "sandbox/Drawings.h"
#include "sandbox/World.h"

#include <QtGui/QPainter>

// The bank's page, on which every kind of order is paid. It ends in the link that leads back into the app.
namespace sandbox {

static const QString page = R"(<!doctype html><meta name="viewport" content="width=device-width, initial-scale=1">
<style>
body { margin: 0; background: #f3f5f8; color: #333; font: 16px/1.6 sans-serif; text-align: center }
header { background: #1c63ad; color: #fff; padding: 18px }
main { background: #fff; margin: 16px; padding: 24px 16px; border-radius: 8px }
b { font-size: 34px }
a { display: block; margin: 12px 0; padding: 12px; border-radius: 6px; text-decoration: none; color: #1c63ad }
a.go { background: #1c63ad; color: #fff }
</style><header>网上银行收银台</header><main>%1</main>)";

static const QString wayBack = "<a class='go' href='objc://finished'>返回</a>";

static Answer unknown()
{
    return Answer::page(page.arg("<p>订单不存在</p>" + wayBack));
}

static Answer show(Call &call)
{
    const World &world = call.state<World>();
    const auto order = world.orders.find(call.text("ddh"));
    if (order == world.orders.end())
        return unknown();
    if (world.isPaid(*order))
        return Answer::page(page.arg("<p>订单已支付</p>" + wayBack));
    return Answer::page(page.arg(QString("<p>%1</p><p><b>￥%2</b></p><p>订单号 %3</p>"
                                         "<a class='go' href='done?ddh=%3'>确认支付</a>"
                                         "<a href='objc://cancelled'>暂不支付</a>")
                                     .arg(order->title.toHtmlEscaped())
                                     .arg(world.dueOf(*order))
                                     .arg(order->number)));
}

static Answer pay(Call &call)
{
    World &world = call.state<World>();
    const auto order = world.orders.find(call.text("ddh"));
    if (order == world.orders.end())
        return unknown();
    if (!std::exchange(order->isPaid, true)) {
        order->paidAt = timestamp();
        if (order->paid)
            order->paid(world);
    }
    return Answer::page(page.arg("<p>支付成功</p>" + wayBack));
}

// The picture of a way to pay: a card in the colour that is asked for.
static Answer icon(Call &call)
{
    QImage card(60, 60, QImage::Format_ARGB32);
    card.fill(Qt::transparent);
    QPainter painter(&card);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.setBrush(QColor("#" + call.text("color")));
    painter.drawRoundedRect(QRectF(2, 10, 56, 40), 6, 6);
    painter.fillRect(QRectF(2, 20, 56, 8), QColor(255, 255, 255, 200));
    painter.end();
    return Answer::file(png(card));
}

QJsonArray payMethods(const Call &call)
{
    const auto method = [&](const char *code, const char *name, const char *color) {
        const QString icon = QString("http://%1/app/pay/icon?color=%2").arg(call.host, color);
        return QJsonObject{{"qddm", code}, {"qdmc", name}, {"qdtb", icon}, {"glbms", "320100"}, {"gnid", "3002"}};
    };
    return {method("01", "工商银行", "d7202c"), method("02", "银联在线", "00717c"), method("03", "农业银行", "009174")};
}

// An order that somebody left unpaid, whatever it is for.
static Answer continuePayment(Call &call)
{
    const World &world = call.state<World>();
    const Order order = world.orders.value(call.text("ddh"));
    if (order.user != call.user || world.isPaid(order))
        return refused("该订单已失效");
    return QJsonObject{{"url", World::pageOf(order.number, call.provinceUrl)}};
}

static const Handler handlers[] = {
    {"pay/icon", icon, Access::Open},
    {"/surveil/continuepay", continuePayment},
    {"pay/page", show, Access::Open},
    {"pay/done", pay, Access::Open},
};

} // namespace sandbox
