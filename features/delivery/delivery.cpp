#include "features/delivery/delivery.h"

#include "ui/FormRows.h"
#include "ui/Toast.h"

void openAddresses(BaseViewController &)
{
    notBuiltYet("SelectDzglViewController");
}

DeliveryRows::DeliveryRows(BaseViewController &, const DeliveryQuestion &)
    : way_(make<ValueRow>("取件方式", "邮政寄递"))
{
    way_->onChoose([] { notBuiltYet("DzglViewController"); });
}

std::vector<std::shared_ptr<TableCell>> DeliveryRows::rows() const
{
    return {way_};
}

QString DeliveryRows::fault() const
{
    return {};
}

void findPostage(const DeliveryQuestion &, const PostAddressModel &, const QString & /*mailType*/,
                 Answer<QString> answer)
{
    runLater(0, [answer = std::move(answer)] { answer({.message = "功能建设中"}); });
}

std::shared_ptr<TableCell> deliveryRow(const Delivery &delivery, const QString & /*postage*/)
{
    return make<ValueRow>("取件方式", delivery.isPosted ? "邮政寄递" : "网点自取");
}
