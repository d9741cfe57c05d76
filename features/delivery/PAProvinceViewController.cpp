#include "features/delivery/PAProvinceViewController.h"

#include "features/delivery/Provinces.h"
#include "ui/Colors.h"

static QList<Division> allProvinces()
{
    QList<Division> all;
    for (const Province &province : provinces)
        all.append(Division{province.code, province.name});
    return all;
}

PAProvinceViewController::PAProvinceViewController(Chosen chosen)
    : PAProvinceViewController(std::move(chosen), {}, allProvinces())
{
}

PAProvinceViewController::PAProvinceViewController(Chosen chosen, const QList<Division> &around,
                                                   const QList<Division> &divisions)
    : chosen_(std::move(chosen)), around_(around), divisions_(divisions)
{
    setTitle(around.size() == 1 ? "城市选择" : "区域列表");
}

void PAProvinceViewController::viewDidLoad()
{
    table_ = add<TableView>(view()->bounds());
    table_->setSource(this);
    if (divisions_.isEmpty())
        showBlankViewWithMessage(*table_, "暂无数据");
}

QString PAProvinceViewController::headerTitle(int)
{
    QStringList names;
    std::ranges::transform(around_, std::back_inserter(names), &Division::value);
    return names.join('\n');
}

std::shared_ptr<TableCell> PAProvinceViewController::cellForRow(const IndexPath &path)
{
    const auto row = table_->dequeue<TableCell>("division");
    row->textLabel()->setFont(systemFont(15));
    row->textLabel()->setTextColor(darkBlackColor());
    row->textLabel()->setText(divisions_[path.row].value);
    return row;
}

void PAProvinceViewController::didSelectRow(const IndexPath &path)
{
    constexpr int levels = 3;
    const QList<Division> region = around_ + QList{divisions_[path.row]};
    if (region.size() == levels)
        return chosen_(region);
    const auto goOn = [this, region](const QList<Division> &parts) {
        if (parts.isEmpty() && region.size() == levels - 1)
            chosen_(region);
        else
            open(make<PAProvinceViewController>(chosen_, region, parts));
    };
    DeliveryManager::shared().partsOf(region.last(), awaited(goOn));
}
