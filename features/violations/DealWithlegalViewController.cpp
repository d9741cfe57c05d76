#include "features/violations/DealWithlegalViewController.h"

#include "features/violations/ConfirmViewController.h"
#include "features/violations/IllegalManager.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/Buttons.h"
#include "ui/CljyXzViewController.h"
#include "ui/Colors.h"
#include "ui/CustomSegmentView.h"

namespace {

constexpr qreal barHeight = 44, footerHeight = 100;

std::vector<TextRun> pointsLeftText(int points)
{
    return {{.text = "您还可以处理"},
            {.text = QString("%1分").arg(points), .color = qiroRedColor(), .size = 15},
            {.text = "的违法记录"}};
}

} // namespace

DealWithlegalViewController::DealWithlegalViewController(const IllegalCarModel &car) : carmode_(car)
{
    setTitle(car.hphm + "违法");
    navigationItem().right = {barButton(Image::named("jifen_detail"), [this] { showVouchers(); })};
}

void DealWithlegalViewController::viewDidLoad()
{
    const QRectF room = view()->bounds();
    add<CustomSegmentView>(QRectF(0, 0, room.width(), barHeight), QStringList{"本地违法", "异地违法"})
        ->onSelect([this](int index) { showTab(std::size_t(index)); });
    addFooter({0, room.height() - footerHeight, room.width(), footerHeight});
    NotificationCenter::shared().observe(weak_from_this(), "reloadMyIllega", [this](auto &) { reloadMyIllega(); });
    showTab(0);
}

void DealWithlegalViewController::addFooter(const QRectF &frame)
{
    constexpr qreal margin = 10, high = 40;
    const qreal wide = frame.width() - 2 * margin;
    footView_ = add<View>(frame);
    footView_->setBackgroundColor(Qt::white);
    footView_->add<View>(QRectF(0, 0, frame.width(), 1))->setBackgroundColor(qiroRedColor());
    detailLabel_ = footView_->add<Label>(QRectF(margin, 5, wide, high));
    detailLabel_->setFont(systemFont(14));
    detailLabel_->setTextColor(darkBlackColor());
    detailLabel_->setMaxLines(2);
    dealWithButton_ = blueButton({margin, 50, wide, high}, {}, [this] { submit(); });
    dealWithButton_->setBackgroundColor(qiroRedColor());
    footView_->addSubview(dealWithButton_);
}

void DealWithlegalViewController::showTab(std::size_t index)
{
    if (current_) {
        current_->clearSelection();
        current_->table()->setHidden(true);
    }
    auto &tab = tabs_[index];
    if (!tab) {
        const QRectF room = view()->bounds().adjusted(0, barHeight, 0, -footerHeight);
        tab = std::make_unique<IllegalRecordTab>(*this, room, carmode_, index == 0, [this] { reloadFooterUI(); });
    }
    current_ = tab.get();
    current_->table()->setHidden(false);
    current_->refreshIfOutdated();
    reloadFooterUI();
}

void DealWithlegalViewController::reloadFooterUI()
{
    footView_->setHidden(current_->isEmpty());
    const int left = current_->pointsLeft();
    if (current_->isLocal())
        detailLabel_->setRuns(pointsLeftText(left));
    else
        detailLabel_->setText("注：由于各地处理规则不同，以缴费页面显示记分和应缴金额为准。");
    dealWithButton_->setTitle(
        current_->isLocal() && left > 0 ? QString("马上处理(%1分)").arg(pointsOf(current_->selected())) : "马上处理");
}

void DealWithlegalViewController::reloadMyIllega()
{
    for (const auto &tab : tabs_) // what is handled in one counts on the licence in both
        if (tab)
            tab->reload();
}

void DealWithlegalViewController::submit()
{
    const auto records = current_->selected();
    if (records.isEmpty())
        return makeToast("请选择要处理的违法信息");
    IllegalManager::shared().verifyIllegalRecords(
        records, carmode_, awaited([this, office = records.first().bdfzjg] { openNotice(office); }));
}

void DealWithlegalViewController::openNotice(const QString &bdfzjg)
{
    const auto agreed = [car = carmode_, bdfzjg](BaseViewController &notice) {
        const auto confirm = [&notice, car, bdfzjg](const IllegalRecordConfirmDataModel &confirmation) {
            notice.open(make<ConfirmViewController>(car, bdfzjg, confirmation));
        };
        IllegalManager::shared().confirmIllegalRecordSubmitFzjg(bdfzjg, notice.awaited(confirm));
    };
    open(make<CljyXzViewController>(
        BusinessNotice{.businessStyle = BusinessStyle::ViolationHandling, .fzjg = bdfzjg, .agreed = agreed}));
}

void DealWithlegalViewController::showVouchers()
{
    IllegalManager::shared().getIllegalOrderHistoryBy(carmode_,
                                                      awaited([this](const QList<IllegalOrderHistoryData> &orders) {
                                                          if (orders.isEmpty())
                                                              showAlert({.text = "处罚凭证暂时没有数据"});
                                                          else
                                                              openVouchers(*this, orders);
                                                      }));
}
