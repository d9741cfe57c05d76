#include "features/binding/ApplyUnitBindViewController.h"

#include "ui/Colors.h"
#include "ui/SearchField.h"

ApplyUnitBindViewController::ApplyUnitBindViewController(const QString &title, MakeForm makeForm)
    : makeForm_(std::move(makeForm))
{
    setTitle(title);
}

void ApplyUnitBindViewController::viewDidLoad()
{
    constexpr qreal barHeight = 50;
    view()->setBackgroundColor(myMessageColor());
    searchTf_ = add<SearchField>(QRectF(30, 10, view()->width() - 60, 30), "搜索单位名称", [this] { searchMe(); });
    searchTf_->setBorder(1, qiroBlueColor());

    add<View>(QRectF(0, barHeight - 1, view()->width(), 1))->setBackgroundColor(PwdGrayColor());
    unitView_ = add<TableView>(view()->bounds().adjusted(0, barHeight, 0, 0));
    unitView_->setSeparatorInset(0);
    unitView_->setSource(this);
}

void ApplyUnitBindViewController::searchMe()
{
    const QString name = searchTf_->text();
    endEditing();
    if (name.isEmpty())
        return makeToast("请输入搜索单位名称");
    if (name.size() < 2)
        return makeToast("搜索关键字至少要包含2个汉字");
    UnitManager::shared().unitsNamed(name, awaited([this](const QList<SearUnitEntity> &units) {
                                         units_ = units;
                                         unitView_->reloadData();
                                         if (units.isEmpty())
                                             makeToast("暂无靠绑单位信息");
                                     }));
}

std::shared_ptr<TableCell> ApplyUnitBindViewController::cellForRow(const IndexPath &path)
{
    const auto cell = unitView_->dequeue<TableCell>("unit");
    cell->textLabel()->setText(units_[path.row].dwmc);
    cell->textLabel()->setAlignment(Qt::AlignHCenter);
    cell->textLabel()->setMaxLines(0);
    return cell;
}
