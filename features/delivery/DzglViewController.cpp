#include "features/delivery/DzglViewController.h"

#include "features/delivery/AddressRow.h"
#include "features/delivery/DeliveryManager.h"
#include "features/delivery/XzdzViewController.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"

static const QString nothing = "您好，您还没有添加邮寄地址。";

DzglViewController::DzglViewController() : DzglViewController({}, {}, {}) {}

DzglViewController::DzglViewController(const DeliveryQuestion &question, const QString &current, Chosen chosen)
    : question_(question), current_(current), chosen_(std::move(chosen))
{
    setTitle("邮寄地址");
    navigationItem().right = {barButton(Image::named("icon_add_user"), [this] { addAddress(); })};
}

void DzglViewController::viewDidLoad()
{
    table_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    table_->setSource(this);
    addresses_.onAnswer([this](const Reply<Nothing> &reply) {
        if (chosen_ && reply.ok() && addresses_.rows().isEmpty())
            showBlankViewWithMessage(*table_, nothing, [this] { addAddress(); });
    });
    addresses_.start(*this, table_, nothing,
                     [this](const auto &page) { DeliveryManager::shared().addresses(question_, page.answer()); });
    NotificationCenter::shared().observe(weak_from_this(), addressesChanged.text,
                                         [this](const auto &) { addresses_.setOutdated(); });
}

std::shared_ptr<TableCell> DzglViewController::cellForRow(const IndexPath &path)
{
    const PostAddressModel &address = addresses_.rows()[path.section];
    const auto row = table_->dequeue<AddressRow>("address");
    row->config(address);
    row->onEdit([this, address] { edit(address); });
    row->onDelete([this, address] { remove(address); });
    if (chosen_) {
        const bool isChosen = address.sxh == current_ || addresses_.rows().size() == 1;
        row->imageView()->setImage(Image::named(isChosen ? "icon_select_02" : "unchoose"));
    }
    return row;
}

void DzglViewController::didSelectRow(const IndexPath &path)
{
    if (!chosen_)
        return;
    chosen_(addresses_.rows()[path.section]);
    back();
}

void DzglViewController::addAddress()
{
    open(make<XzdzViewController>(question_));
}

void DzglViewController::edit(const PostAddressModel &address)
{
    open(make<XzdzViewController>(question_, address));
}

/// The first of the others becomes the default address in place of one that goes.
void DzglViewController::remove(const PostAddressModel &address)
{
    confirm("确认删除该地址?", whileOpen([this, address] {
                const auto &all = addresses_.rows();
                const auto heir = std::ranges::find_if(all, [&](const auto &one) { return one.sxh != address.sxh; });
                const QString next = address.isDefault() && heir != all.end() ? heir->sxh : QString();
                DeliveryManager::shared().remove(question_, address.sxh, next,
                                                 submitted([] {}, "获取中...", {}, "删除完成"));
            }));
}
