#include "features/home/HomeDriverViewController.h"

#include "core/HTTPClientManager.h"
#include "features/binding/binding.h"
#include "features/home/LicenceSummary.h"
#include "features/licence/licence.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"
#include "ui/StatusRow.h"
#include "ui/Text.h"

namespace {

/// What the licence may need, and what its holder is told about it.
struct Reminder
{
    const char *name;
    int drvsData::*status;
    QString drvsData::*deadline;
    const char *due; // with the deadline
    const char *overdue;
    const char *business;
    BusinessStyle style;
    bool onlyAtOfficeOnceOverdue;
};

constexpr const char *overAge = "您因年龄将达到60或70周岁，不再符合某些车辆的驾驶条件，所持驾驶证将被注销。";

const Reminder reminders[] = {
    {"期满换证", &drvsData::qmhz, &drvsData::yxqz, "请您于%1之前90日内，为您的驾驶证办理期满换证业务。",
     "您的驾驶证有效期止目前已逾期，请尽快办理换证业务，逾期1年未换证将被注销。", "期满换证",
     BusinessStyle::LicenceRenewal, false},
    {"超龄换证", &drvsData::clhz, nullptr, overAge, overAge, "超龄换证", BusinessStyle::OverAgeRenewal, false},
    {"驾驶证审验", &drvsData::jzsy, &drvsData::syyxqz,
     "您应当于%1之前30日内，为您的驾驶证办理审验业务，请尽快办理审验业务或选择【延期审验】业务进行办理。",
     "您的驾驶证目前已逾期未审验，请尽快到相关部门办理驾驶证审验业务,连续3个周期未审验将注销最高准驾车型。", "延期审验",
     BusinessStyle::ReviewExtension, true},
    {"身体条件证明", &drvsData::stjjzm, &drvsData::syrq,
     "您应当于%1之前30日内，为您的驾驶证办理提交身体条件证明业务或选择【延期提交】办理延期提交身体证明业务。",
     "目前您的驾驶证已逾期未提交身体条件证明，请尽快到相关部门办理驾驶证提交身体条件证明业务。", "延期提交",
     BusinessStyle::HealthProofExtension, true},
};

QString adviceOf(const Reminder &reminder, const drvsData &licence)
{
    if (licence.*reminder.status != 1)
        return reminder.overdue;
    return reminder.deadline ? QString(reminder.due).arg(licence.*reminder.deadline) : reminder.due;
}

} // namespace

void HomeDriverViewController::viewDidLoad()
{
    setTitle("我的驾驶证");
    summary_ = make<LicenceSummary>();
    summary_->onPoints([this] { showDetail(); });
    updateLabel_ = make<Label>(DesignScale::ofScreen().rect(0, 0, 320, 60));
    updateLabel_->setAlignment(Qt::AlignHCenter);
    updateLabel_->setFont(systemFont(12));
    updateLabel_->setTextColor(qiroGrayColor());

    scoreView_ = add<TableView>(view()->bounds());
    scoreView_->setBackgroundColor(TableView::groupedBackground());
    scoreView_->setSeparatorInset(0);
    scoreView_->setHeader(summary_);
    scoreView_->setFooter(updateLabel_);
    scoreView_->setSource(this);
    NotificationCenter::shared().observe(weak_from_this(), "CarOrDriverChanged", [this](auto &) { reloadMyDriver(); });
    reloadMyDriver();
    if (HTTPClientManager::shared().isNetOnLine())
        loadMyData();
}

void HomeDriverViewController::back()
{
    navigationController()->popToRoot();
}

void HomeDriverViewController::reloadMyDriver()
{
    const SecurityAuth &session = SecurityAuth::shared();
    driverData_ = session.driverFlag ? session.driverData : nullptr;
    const drvsData shown = driverData_ ? *driverData_ : drvsData();
    summary_->setLicence(shown);
    updateLabel_->setText("数据更新时间：" + validOr(shown.gxsj, "未知"));
    scoreView_->reloadData();
}

int HomeDriverViewController::numberOfRows(int)
{
    return driverData_ ? int(std::size(reminders)) : 0;
}

std::shared_ptr<TableCell> HomeDriverViewController::cellForRow(const IndexPath &path)
{
    const Reminder &reminder = reminders[path.row];
    const int status = (*driverData_).*reminder.status;
    const auto cell = scoreView_->dequeue<StatusRow>("carStatusidentifier");
    cell->setStatus(reminder.name, status, status > 0);
    return cell;
}

void HomeDriverViewController::didSelectRow(const IndexPath &path)
{
    const Reminder &reminder = reminders[path.row];
    const int status = (*driverData_).*reminder.status;
    if (status == 0)
        return;
    const bool onlyAtOffice = status > 1 && reminder.onlyAtOfficeOnceOverdue;
    showAlert({.text = adviceOf(reminder, *driverData_),
               .buttons = onlyAtOffice ? QStringList{"确定"} : QStringList{"取消", reminder.business},
               .answer = whileOpen([this, style = reminder.style](int index) {
                   if (index == 1)
                       enterLicenceBusiness(*this, style);
               })});
}

void HomeDriverViewController::loadMyData()
{
    findLicenceViolations(whileOpen([this](const Reply<QList<DriveLicenseVioResult>> &reply) {
        if (!reply.ok())
            return makeToast(reply.message);
        illegalArray_ = reply.data;
        makeTheNotiView();
    }));
}

void HomeDriverViewController::makeTheNotiView()
{
    const auto unpaid = std::ranges::count(illegalArray_, "0", &DriveLicenseVioResult::jkbj);
    const bool isCovered = &navigationController()->top() != this; // the alert would stand over another page
    if (unpaid == 0 || isCovered)
        return;
    const QString text = QString("你有%1条新罚单").arg(unpaid);
    showAlert({.content = imageLabel({0, 0, 260, 100}, Image::named("warning"), text),
               .buttons = {"查看"},
               .answer = whileOpen([this](int) { showDetail(); })});
}

void HomeDriverViewController::showDetail()
{
    if (!illegalArray_.isEmpty())
        openScoreDetail(*this, illegalArray_);
}
