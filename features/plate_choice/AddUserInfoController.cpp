#include "features/plate_choice/AddUserInfoController.h"

#include "features/plate_choice/CgsSelectController.h"
#include "features/plate_choice/ChoiceSteps.h"
#include "features/plate_choice/UploadTicketViewController.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Markup.h"
#include "ui/Text.h"

namespace {

void markAsRequired(TableCell &row)
{
    row.textLabel()->setRuns({{.text = row.textLabel()->text()}, {.text = "*", .color = qiroRedColor()}});
}

std::shared_ptr<FieldRow> requiredRow(const QString &title, FieldKind kind, int limit, const QString &help = {})
{
    auto row = make<FieldRow>(title, "请输入" + title, kind);
    row->field()->setTypingLimit(limit);
    markAsRequired(*row);
    if (!help.isEmpty())
        row->setHelp(help);
    return row;
}

std::shared_ptr<TextRow> addressRow(const QString &title, const QString &address)
{
    auto row = make<TextRow>("请输入" + title);
    row->setTitle(title);
    row->field()->setText(address);
    return row;
}

/// What is wrong with the entries, or nothing.
QString faultIn(const AppvehxhCheckClsbdhParam &entries)
{
    constexpr int vinLength = 17, longestAddress = 50;
    return firstFault({
        {!isValid(entries.clsbdh), "请输入车辆识别代号"},
        {entries.clsbdh.size() != vinLength, "车辆识别代号长度必须为17个字符"},
        {!isValid(entries.fpdm), "请输入发票代码"},
        {entries.fpdm.size() < 10, "发票代码最少10个字符"},
        {!isValid(entries.fphm), "请输入发票号码"},
        {entries.fphm.size() < 8, "发票号码最少8个字符"},
        {!isValid(entries.yzbm), "请输入邮政编码"},
        {entries.yzbm.size() < 6, "邮政编码最少6个字符"},
        {!isValid(entries.zsxxdz), "请输入住所地址"},
        {entries.zsxxdz.size() > longestAddress, "住所地址不能超过50个字符"},
        {entries.zzxxdz.size() > longestAddress, "邮寄地址不能超过50个字符"},
        {!entries.dzyx.isEmpty() && !isValidEmail(entries.dzyx), "邮箱格式错误"},
    });
}

} // namespace

AddUserInfoController::AddUserInfoController(NumberChoice choice) : chooseNumModel_(std::move(choice))
{
    setTitle("预选车牌号");
    offerSegments(*this);
}

void AddUserInfoController::viewDidLoad()
{
    const AppvehxhCheckUserDefaultResultData &contact = chooseNumModel_->contact;
    sbdh_ = requiredRow("车辆识别代号", FieldKind::IdentityNumber, 17, "Clsbdh");
    sbdh_->field()->setFont(systemFont(14)); // so that all of it can be compared with the certificate
    fpdm_ = requiredRow("发票代码", FieldKind::PhoneNumber, 12, "fpdm");
    fphm_ = requiredRow("发票号码", FieldKind::PhoneNumber, 8);
    yzbm_ = requiredRow("邮政编码", FieldKind::PhoneNumber, 6);
    yzbm_->field()->setText(contact.yzbm);
    zsdz_ = addressRow("住所地址", contact.zsxxdz);
    markAsRequired(*zsdz_);
    yjdz_ = addressRow("邮寄地址", contact.zzxxdz);
    gddh_ = make<FieldRow>("固定电话", "请输入固定电话");
    gddh_->field()->setKeyboard(Keyboard::Ascii);
    dzyx_ = make<FieldRow>("电子邮箱", "请输入电子邮箱");
    dzyx_->field()->setKeyboard(Keyboard::Email);

    const auto form = add<Form>(view()->bounds());
    form->setHeader(choicePeriod(form->width(), chooseNumModel_->limits));
    form->setSections({{.rows = {sbdh_, fpdm_, fphm_, yzbm_, zsdz_, yjdz_, gddh_, dzyx_},
                        .title = "请务必确保录入信息准确、有效、真实。录入错误、无效信息的，所选号牌号码无效；"
                                 "录入虚假信息的，用户将被列入黑名单，并追究相关法律责任！"}});
    form->setSubmit("下一步", [this] { nextStep(); });
}

void AddUserInfoController::back()
{
    if (const auto offices = navigationController()->find<CgsSelectController>())
        return navigationController()->popTo(*offices);
    BaseViewController::back();
}

AppvehxhCheckClsbdhParam AddUserInfoController::entries() const
{
    return {.clsbdh = sbdh_->text().toUpper(),
            .fpdm = fpdm_->text(),
            .fphm = fphm_->text(),
            .yzbm = yzbm_->text(),
            .zzxxdz = yjdz_->text(),
            .zsxxdz = zsdz_->text(),
            .lxdh = gddh_->text(),
            .dzyx = dzyx_->text()};
}

void AddUserInfoController::nextStep()
{
    endEditing();
    const AppvehxhCheckClsbdhParam given = entries();
    if (const QString fault = faultIn(given); !fault.isEmpty())
        return makeToast(fault);
    confirmVehicle(given);
}

void AddUserInfoController::confirmVehicle(const AppvehxhCheckClsbdhParam &given)
{
    const auto question = make<Label>(QRectF(0, 0, 260, 80));
    question->setRuns(
        textRuns("您输入的车辆识别代号 :\n<font color=#2c66a8>%@</font>，请再次确认是否正确。", {given.clsbdh}));
    question->setFont(systemFont(15));
    question->setMaxLines(0);
    showAlert({.content = question, .buttons = {"取消", "确定"}, .answer = whileOpen([this, given](int button) {
                                                                     if (button == 1)
                                                                         check(given);
                                                                 })});
}

void AddUserInfoController::check(const AppvehxhCheckClsbdhParam &given)
{
    ChooseCarNumManager::shared().checkCarInfo(chooseNumModel_->office, given,
                                               awaited([this](const AppvehxhCheckClsbdhResultData &answer) {
                                                   chooseNumModel_->checkClsbdhResultData = answer;
                                                   open(make<UploadTicketViewController>(chooseNumModel_));
                                               }));
}
