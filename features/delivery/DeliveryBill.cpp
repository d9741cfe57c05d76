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

DeliveryBill::DeliveryBill(BaseViewController &screen, const DeliveryQuestion &question, const QString &gnid, Money fee,
                           std::vector<DeliveredItem> items)
    : isLicence_(question.businessType == u"2"), fee_(priceOf(fee))
{
    for (const DeliveredItem &item : items)
        add(item);
    if (!posted_.empty()) {
        total_ = make<ValueRow>("￥合计");
        total_->setValueColor(qiroRedColor());
        sections_.back().rows.push_back(total_);
    }
    show();
    for (std::size_t place = 0; const DeliveredItem &item : items) {
        if (!item.delivery.isPosted)
            continue;
        const auto arrived = [this, place](const QString &yuan) {
            if (isValid(yuan))
                posted_[place].postage = priceOf(Money::fromYuan(yuan));
            show();
        };
        DeliveryManager::shared().postage(question, gnid, item.delivery.address, item.yjlx, screen.awaited(arrived));
        ++place;
    }
}

/// A licence is never free: without a price, or with one that can't be, nobody has said yet.
std::optional<Money> DeliveryBill::priceOf(Money amount) const
{
    const bool isPrice = amount >= Money::fromYuan("1") && amount < Money::fromYuan("10000");
    return !isLicence_ || isPrice ? std::optional(amount) : std::nullopt;
}

void DeliveryBill::add(const DeliveredItem &item)
{
    const auto row = make<LinesRow>();
    row->contentView()->add<Stripe>(item.delivery.isPosted);
    sections_.push_back({.rows = {row}, .title = item.name + (item.delivery.isPosted ? "邮寄地址" : "自取网点")});
    if (item.delivery.isPosted) {
        posted_.push_back({row, item.delivery.address, {}});
        return;
    }
    const DirectoryModel &station = item.delivery.station;
    row->setLines({{"网点：", station.name}, {"地址：", station.address}, {"电话：", station.phoneArr.join('\n')}});
}

QString DeliveryBill::feeText() const
{
    return textOf(fee_);
}

void DeliveryBill::show()
{
    std::optional<Money> total = fee_;
    for (const auto &[row, address, postage] : posted_) {
        row->setLines({{"收件人", address.sjrxm + "  " + address.sjrsjh},
                       {"邮寄地址", addressText(address, isLicence_)},
                       {"邮政编码", address.sjryzbm},
                       {"邮寄费用", {{.text = textOf(postage), .color = qiroRedColor()}}}});
        total = total && postage ? std::optional(*total + *postage) : std::nullopt;
    }
    if (total_)
        total_->setValue(textOf(total));
}
