#include "features/signin/RegisterTwoController.h"

#include "features/payments/payments.h"
#include "features/signin/IdentityManager.h"
#include "features/signin/LoginRegisterManager.h"
#include "features/signin/ModifyPhoneNumViewController.h"
#include "features/signin/RegisterThreeViewController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/CljyXzViewController.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/Text.h"

namespace {

struct Kind
{
    RegisterType type;
    const char *name;
    const char *icon, *chosenIcon;
    const char *explanation;
};

constexpr Kind kinds[] = {
    {RegisterType::Driver, "驾驶人用户", "registe_driver_normal", "registe_driver_select",
     "拥有本地驾驶证且在办理驾驶证申领业务时填写的手机号码与现有手机号码相同的个人用户，可以进行网上注册。"
     "注册成功后，用户可以绑定本人机动车、网上获取本人机动车和驾驶证信息查询、违法处理和罚款缴纳、预选机动车号牌、"
     "考试预约及变更联系方式服务。"},
    {RegisterType::VehicleOwner, "车主用户", "registe_car_normal", "registe_car_select",
     "拥有本地机动车且在办理机动车登记业务时填写的手机号码与现有手机号码相同的个人用户，可以进行网上注册。"
     "注册成功后，用户可以绑定本人驾驶证、网上获取本人机动车和驾驶证信息查询、违法处理和罚款缴纳、预选机动车号牌、"
     "考试预约及变更联系方式服务。"},
    {RegisterType::Learner, "初次申领机动车驾驶证学员", "zc_12", "zc_13",
     "无机动车的学员在本地办理初次申领驾驶证业务后，可以进行网上注册。注册成功后，可以获取考试预约和预选机动车号牌"
     "服务。"},
    {RegisterType::NewCarOwner, "新车车主用户", "zc_14", "zc_15",
     "对于在全国范围内没有机动车和驾驶证、需要在本地办理新车注册登记业务的个人用户，可以进行网上注册。网上注册成功后，"
     "可以获取网上预选机动车号牌服务。注册成功后24小时内未预选机动车号牌或已预选机动车号牌但未在预选号牌有效期内到公安"
     "机关交通管理部门办理新车注册登记业务的，其用户账号将被自动取消，且不允许该身份证明号码在网上采用相同的手机号码"
     "注册新车车主用户。注册成功后，但未完成预选号牌，不能办理驾驶证考试预约业务，您可取消该账户后按照初次申领学员用户"
     "重新注册，或者尽快完成机动车预选号牌登记业务。"},
};

const QString busy = "验证中...";

} // namespace

class RegisterTwoController::KindRow : public TickRow
{
public:
    explicit KindRow(const Kind &kind)
        : TickRow(kind.name, false, TickLook::Circle), kind_(kind), icon_(make<ImageView>(QRectF(0, 0, 24, 24)))
    {
        setAccessoryView(icon_);
    }

    /// Returns whether it is this one.
    bool choose(RegisterType type)
    {
        const bool chosen = kind_.type == type;
        setTicked(chosen);
        textLabel()->setTextColor(chosen ? qiroBlueColor() : QColor(Qt::black));
        icon_->setImage(Image::named(chosen ? kind_.chosenIcon : kind_.icon));
        return chosen;
    }
    const Kind &kind() const { return kind_; }

private:
    const Kind &kind_;
    std::shared_ptr<ImageView> icon_;
};

RegisterTwoController::RegisterTwoController(LoginRegisterModel user, std::shared_ptr<RegisterProof> proof)
    : user_(std::move(user)), proof_(std::move(proof))
{
    setTitle("个人用户注册");
}

void RegisterTwoController::viewDidLoad()
{
    form_ = add<Form>(view()->bounds());
    for (const Kind &kind : kinds) {
        kinds_.push_back(make<KindRow>(kind));
        kinds_.back()->onTick([this, type = kind.type](bool) { choose(type); });
    }
    choose(proof_->type);
    NotificationCenter::shared().observe(weak_from_this(), "changePhoneNum", [this](const std::any &phone) {
        user_.registerParam.sjhm = std::any_cast<QString>(phone);
    });
}

void RegisterTwoController::choose(RegisterType type)
{
    user_.registerType = proof_->type = type;
    for (const auto &row : kinds_)
        if (row->choose(type))
            form_->setSubmit(
                "下一步", [this] { nextStep(); }, row->kind().explanation);
    std::vector<FormSection> sections = {{.rows = {kinds_.begin(), kinds_.end()}}};
    if (type == RegisterType::VehicleOwner)
        sections.push_back({.rows = proof_->plate.rows()});
    form_->setSections(std::move(sections));
}

void RegisterTwoController::nextStep()
{
    endEditing();
    if (user_.registerType == RegisterType::VehicleOwner) {
        if (proof_->plate.hphm().isEmpty())
            return makeToast("请输入号牌号码");
        user_.checkVehParam = {.hpzl = proof_->plate.hpzl(), .hphm = proof_->plate.hphm(), .fdjh = ""};
    }
    user_.checkDrvParam = {.dabh = ""};
    LoginRegisterManager::shared().registerSecondByUser(
        user_, awaited([this](const Reply<Nothing> &answer) { take(answer); }, busy));
}

void RegisterTwoController::take(const Reply<Nothing> &answer)
{
    const bool ownsVehicle = user_.registerType == RegisterType::VehicleOwner;
    const bool isOnFile = ownsVehicle || user_.registerType == RegisterType::Driver;
    if (answer.codeIndex == PhoneDiffers && isOnFile)
        return confirm(answer.message, whileOpen([this] { checkIdentity(); }));
    if (!answer.ok())
        return makeToast(answer.message);
    if (ownsVehicle)
        makeToast("验证完成");
    open(make<RegisterThreeViewController>(user_));
}

void RegisterTwoController::checkIdentity()
{
    const UserRegisterParam &person = user_.registerParam;
    const CheckIdentityAccessParam param{.sfzmhm = person.sfzmhm,
                                         .sfzmmc = person.sfzmmc,
                                         .hphm = user_.checkVehParam.hphm,
                                         .hpzl = user_.checkVehParam.hpzl,
                                         .sjhm = person.sjhm,
                                         .accessEnum = user_.registerType == RegisterType::Driver ? "1" : "0"};
    const auto answered = [this](const Reply<Nothing> &answer) {
        if (answer.codeIndex == IdentityKnown)
            changePhone(*this);
        else if (answer.ok())
            requestAuthorisation();
        else
            makeToast(answer.message);
    };
    IdentityManager::shared().checkRealNameAuthEnvironment(param, awaited(answered, busy));
}

void RegisterTwoController::requestAuthorisation()
{
    const auto answered = [this](const QString &info) {
        const auto agreed = [=, this](BaseViewController &notice) { proveIdentity(notice, info); };
        open(
            make<CljyXzViewController>(BusinessNotice{.businessStyle = BusinessStyle::Registration, .agreed = agreed}));
    };
    IdentityManager::shared().authRequest(awaited(answered, busy));
}

void RegisterTwoController::proveIdentity(BaseViewController &notice, const QString &info)
{
    const auto answered = [this, &notice](const Reply<Nothing> &answer) {
        if (answer.ok())
            changePhone(notice);
        else if (answer.codeIndex == IdentityRefused)
            showAlert({.text = answer.message});
        else
            notice.makeToast(answer.message);
    };
    authoriseIdentity(info, notice.whileOpen([=, &notice](const QString &code, const QString &error) {
        if (!isValid(code))
            return notice.makeToast(error);
        IdentityManager::shared().authResponse(code, notice.awaited(answered));
    }));
}

void RegisterTwoController::changePhone(BaseViewController &from) const
{
    from.open(make<ModifyPhoneNumViewController>(user_.registerType, user_.registerParam.sjhm));
}
