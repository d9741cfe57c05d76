#include "features/delivery/AddressText.h"
#include "features/delivery/DeliveryManager.h"
#include "features/delivery/Stripe.h"
#include "ui/BaseViewController.h"
#include "ui/Colors.h"
#include "ui/FormRows.h"
#include "ui/LinesRow.h"

static const QString unknown = "未知";

static QString textOf(const std::optional<Money> &price, const QString &without = unknown)
{
    return price ? price->text() : without;
}

static void fill(LinesRow &row, const DeliveredItem &item, bool isLicence, const QString &unpriced = unknown)
{
    const auto &[isPosted, address, station] = item.delivery;
    if (isPosted)
        row.setLines({{"收件人", address.sjrxm + "  " + address.sjrsjh},
                      {"邮寄地址", addressText(address, isLicence)},
                      {"邮政编码", address.sjryzbm},
                      {"邮寄费用", {{.text = textOf(item.postage, unpriced), .color = qiroRedColor()}}}});
    else
        row.setLines({{"网点：", station.name}, {"地址：", station.address}, {"电话：", station.phoneArr.join('\n')}});
}

static FormSection sectionOf(const DeliveredItem &item, const std::shared_ptr<LinesRow> &row)
{
    row->contentView()->add<Stripe>(item.delivery.isPosted);
    return {.rows = {row}, .title = item.name + (item.delivery.isPosted ? "邮寄地址" : "自取网点")};
}

FormSection deliverySection(const DeliveredItem &item)
{
    const auto row = linesRow({});
    fill(*row, item, false);
    return sectionOf(item, row);
}

DeliveryBill::DeliveryBill(BaseViewController &screen, const DeliveryQuestion &question, const QString &gnid, Money fee,
                           std::vector<DeliveredItem> items)
    : screen_(screen), question_(question), gnid_(gnid), fee_(priceOf(fee)), items_(std::move(items))
{
    for (std::size_t i = 0; i < items_.size(); ++i) {
        const auto row = rows_.emplace_back(linesRow({}));
        fill(*row, items_[i], isLicence());
        sections_.push_back(sectionOf(items_[i], row));
        if (items_[i].delivery.isPosted)
            askForPostage(i);
    }
    if (std::ranges::any_of(items_, [](const DeliveredItem &item) { return item.delivery.isPosted; })) {
        total_ = make<ValueRow>("￥合计", unknown);
        total_->setValueColor(qiroRedColor());
        sections_.back().rows.push_back(total_);
    }
}

void DeliveryBill::askForPostage(std::size_t index)
{
    const auto arrived = [this, index](const Reply<QString> &reply) {
        DeliveredItem &item = items_[index];
        bool isNumber = false;
        const double yuan = reply.data.toDouble(&isNumber);
        if (!reply.ok())
            screen_.makeToast(reply.message);
        else if (isNumber && yuan >= 0)
            item.postage = priceOf(Money::fromYuan(reply.data));
        rows_[index]->setSelectionStyle(item.postage ? SelectionStyle::None : SelectionStyle::Gray);
        rows_[index]->onTap(item.postage ? std::function<void()>() : [=, this] { askForPostage(index); });
        fill(*rows_[index], item, isLicence(), "未知，点击重新加载");
        showTotal();
    };
    DeliveryManager::shared().postage(question_, gnid_, items_[index].delivery.address, items_[index].yjlx,
                                      screen_.awaited(arrived));
}

/// A licence is never free: without a price, or with one that can't be, nobody has said yet.
std::optional<Money> DeliveryBill::priceOf(Money amount) const
{
    const bool isPrice = amount >= Money::fromYuan("1") && amount < Money::fromYuan("10000");
    return !isLicence() || isPrice ? std::optional(amount) : std::nullopt;
}

QString DeliveryBill::feeText() const
{
    return textOf(fee_);
}

void DeliveryBill::showTotal()
{
    std::optional<Money> total = fee_;
    for (const DeliveredItem &item : items_)
        if (item.delivery.isPosted)
            total = total && item.postage ? std::optional(*total + *item.postage) : std::nullopt;
    total_->setValue(textOf(total));
}
