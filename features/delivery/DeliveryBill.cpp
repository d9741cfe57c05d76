#include "features/delivery/AddressText.h"
#include "features/delivery/DeliveryManager.h"
#include "features/delivery/Stripe.h"
#include "ui/BaseViewController.h"
#include "ui/Colors.h"
#include "ui/FormRows.h"
#include "ui/LinesRow.h"

static QString textOf(const std::optional<Money> &price)
{
    return price ? price->text() : "未知";
}

static void fill(LinesRow &row, const DeliveredItem &item, bool isLicence)
{
    const auto &[isPosted, address, station] = item.delivery;
    if (isPosted)
        row.setLines({{"收件人", address.sjrxm + "  " + address.sjrsjh},
                      {"邮寄地址", addressText(address, isLicence)},
                      {"邮政编码", address.sjryzbm},
                      {"邮寄费用", {{.text = textOf(item.postage), .color = qiroRedColor()}}}});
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
    const auto row = make<LinesRow>();
    fill(*row, item, false);
    return sectionOf(item, row);
}

DeliveryBill::DeliveryBill(BaseViewController &screen, const DeliveryQuestion &question, const QString &gnid, Money fee,
                           std::vector<DeliveredItem> items)
    : isLicence_(question.businessType == u"2"), fee_(priceOf(fee)), items_(std::move(items))
{
    for (const DeliveredItem &item : items_)
        sections_.push_back(sectionOf(item, rows_.emplace_back(make<LinesRow>())));
    if (std::ranges::any_of(items_, [](const DeliveredItem &item) { return item.delivery.isPosted; })) {
        total_ = make<ValueRow>("￥合计");
        total_->setValueColor(qiroRedColor());
        sections_.back().rows.push_back(total_);
    }
    show();
    for (DeliveredItem &item : items_) {
        if (!item.delivery.isPosted)
            continue;
        const auto arrived = [this, &item](const QString &yuan) {
            if (isValid(yuan))
                item.postage = priceOf(Money::fromYuan(yuan));
            show();
        };
        DeliveryManager::shared().postage(question, gnid, item.delivery.address, item.yjlx, screen.awaited(arrived));
    }
}

/// A licence is never free: without a price, or with one that can't be, nobody has said yet.
std::optional<Money> DeliveryBill::priceOf(Money amount) const
{
    const bool isPrice = amount >= Money::fromYuan("1") && amount < Money::fromYuan("10000");
    return !isLicence_ || isPrice ? std::optional(amount) : std::nullopt;
}

QString DeliveryBill::feeText() const
{
    return textOf(fee_);
}

void DeliveryBill::show()
{
    std::optional<Money> total = fee_;
    for (std::size_t i = 0; i < items_.size(); ++i) {
        const DeliveredItem &item = items_[i];
        fill(*rows_[i], item, isLicence_);
        if (item.delivery.isPosted)
            total = total && item.postage ? std::optional(*total + *item.postage) : std::nullopt;
    }
    if (total_)
        total_->setValue(textOf(total));
}
