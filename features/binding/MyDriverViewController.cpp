#include "features/binding/MyDriverViewController.h"

#include "features/binding/BindingManager.h"
#include "features/licence/licence.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/Colors.h"
#include "ui/LinesRow.h"
#include "ui/Text.h"

static std::vector<CaptionedLine> detailsOf(const drvsData &licence)
{
    return {{"准驾车型", licence.zjcx},
            {"校车准驾车型", validOr(licence.xczjcx, "--")},
            {"审验有效期止", changeStr(licence.syyxqz)},
            {"驾驶证有效期止", changeStr(licence.yxqz)},
            {"下一清分日期", changeStr(licence.qfrq)},
            {"累计记分", licence.ljjf},
            {"当前状态", licence.ztStr}};
}

void MyDriverViewController::viewDidLoad()
{
    setTitle("我的驾驶证");
    navigationItem().right = {barButton("上传照片", [this] { openLicencePhoto(*this); })};
    driverTableView_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    driverTableView_->setSource(this);
    NotificationCenter::shared().observe(weak_from_this(), "CarOrDriverChanged", [this](auto &) { reloadMyDriver(); });
    reloadMyDriver();
}

void MyDriverViewController::back()
{
    navigationController()->popToRoot();
}

void MyDriverViewController::reloadMyDriver()
{
    const SecurityAuth &session = SecurityAuth::shared();
    driverData_ = session.driverFlag ? session.driverData : nullptr;
    hideBlankView(*driverTableView_);
    if (!driverData_)
        showBlankViewWithMessage(*driverTableView_, "您还没有绑定驾驶证");
    driverTableView_->reloadData();
}

std::shared_ptr<TableCell> MyDriverViewController::cellForRow(const IndexPath &path)
{
    if (path.row == Details) {
        const auto details = driverTableView_->dequeue<LinesRow>("details");
        details->setSelectionStyle(SelectionStyle::None);
        details->setLines(detailsOf(*driverData_));
        return details;
    }
    const auto number = driverTableView_->dequeue<TableCell>("number");
    number->setSelectionStyle(SelectionStyle::None);
    number->imageView()->setImage(Image::named("registe_driver_normal"));
    number->textLabel()->setText("驾驶证号 " + hideSFZMSubString(driverData_->sfzmhm));
    number->textLabel()->setTextColor(darkBlackColor());
    number->textLabel()->setMinimumScale(0.5);
    return number;
}

void MyDriverViewController::prepareDeleteButton(Button &button, const IndexPath &)
{
    button.setTitle({});
    button.setImage(Image::named("icon_delete_2"));
}

void MyDriverViewController::didDelete(const IndexPath &)
{
    confirm("请确认是否要解除绑定驾驶证?", whileOpen([this, dabh = driverData_->dabh] { unbind(dabh); }), "解除绑定");
}

void MyDriverViewController::unbind(const QString &dabh)
{
    // The licence may have been unbound elsewhere while the question was open.
    if (!driverData_ || driverData_->dabh != dabh)
        return;
    BindingManager::shared().unBindDriveLicense(
        dabh, submitted([this] { BaseViewController::back(); }, "解绑中...", {}, "解绑完成"));
}
