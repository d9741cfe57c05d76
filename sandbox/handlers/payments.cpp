#include "sandbox/Handler.h"
#include "sandbox/World.h"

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
    const auto &orders = call.state<World>().orders;
    const auto order = orders.find(call.text("ddh"));
    if (order == orders.end())
        return unknown();
    if (order->isPaid)
        return Answer::page(page.arg("<p>订单已支付</p>" + wayBack));
    return Answer::page(page.arg(QString("<p>%1</p><p><b>￥%2</b></p><p>订单号 %3</p>"
                                         "<a class='go' href='done?ddh=%3'>确认支付</a>"
                                         "<a href='objc://cancelled'>暂不支付</a>")
                                     .arg(order->title.toHtmlEscaped())
                                     .arg(order->yuan)
                                     .arg(order->number)));
}

static Answer pay(Call &call)
{
    World &world = call.state<World>();
    const auto order = world.orders.find(call.text("ddh"));
    if (order == world.orders.end())
        return unknown();
    if (!std::exchange(order->isPaid, true) && order->paid)
        order->paid(world);
    return Answer::page(page.arg("<p>支付成功</p>" + wayBack));
}

static const Handler handlers[] = {
    {"pay/page", show, Access::Open},
    {"pay/done", pay, Access::Open},
};

} // namespace sandbox
