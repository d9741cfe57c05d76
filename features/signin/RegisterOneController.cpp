#include "features/signin/RegisterOneController.h"

#include "features/regions/RegionManager.h"
#include "features/signin/LoginRegisterManager.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/NewPasswordRows.h"
#include "ui/Text.h"
#include "ui/WebPageController.h"

namespace {

const QString noPlace = "点击选择城市";

/// Each begins with its code.
const QStringList documents = {"A居民身份证",      "C军官", "D士兵证", "E军官离退休证", "F境外人员身份证明",
                               "G外交人员身份证明"};

std::shared_ptr<Label> point()
{
    auto label = make<Label>(QRectF(0, 0, 20, 44), "●");
    label->setFont(systemFont(16));
    label->setTextColor(darkBlackColor());
    return label;
}

} // namespace

RegisterOneController::RegisterOneController()
{
    setTitle("个人用户注册");
}

RegisterOneController::~RegisterOneController() = default;

void RegisterOneController::viewDidLoad()
{
    makeRows();
    form_ = add<Form>(view()->bounds());
    agreed_ = agreement(form_->setSubmit("下一步", [this] { nextStep(); }));
    showRows();
    NotificationCenter::shared().observe(weak_from_this(), "changePhoneNum", [this](const std::any &phone) {
        phone_->field()->setText(std::any_cast<QString>(phone));
    });
}

void RegisterOneController::makeRows()
{
    document_ = make<ValueRow>("证件类型", documents.first());
    document_->offer(documents);
    number_ = make<FieldRow>("证件号码", "请输入证件号码", FieldKind::IdentityNumber);
    number_->field()->setKeyboard(Keyboard::Default); // numbers of officers begin with Chinese characters
    name_ = make<FieldRow>("姓名", "请输入真实姓名");
    surname_ = make<FieldRow>("", "请输入姓");
    surname_->field()->setLeftView(point());
    nameHasPoint_ = make<TickRow>("我的姓名中含有'●'");
    nameHasPoint_->onTick([this](bool ticked) { askForNameInTwo(ticked); });
    phone_ = make<FieldRow>("手机号码", "请输入手机号码", FieldKind::PhoneNumber);
    email_ = make<FieldRow>("电子邮箱", "请输入电子邮箱（可选）");
    email_->field()->setKeyboard(Keyboard::Email);
    location_ = make<ValueRow>("注册省市", noPlace);
    location_->onChoose([this] { choosePlace(); });
    password_ = std::make_unique<NewPasswordRows>(NewPasswordTexts{.title = "登录密码",
                                                                   .placeholder = "请输入密码",
                                                                   .repeatPlaceholder = "请再次输入密码",
                                                                   .missing = "请输入登录密码",
                                                                   .repeatMissing = "请再次输入密码",
                                                                   .helps = false});
}

void RegisterOneController::showRows()
{
    std::vector<std::shared_ptr<TableCell>> rows = {
        document_,          number_, name_, nameHasPoint_, phone_, email_, location_, password_->password(),
        password_->repeat()};
    if (nameHasPoint_->isTicked())
        rows.insert(std::ranges::find(rows, nameHasPoint_), surname_);
    form_->setSections({{.rows = rows}, {.rows = {agreed_}}});
}

void RegisterOneController::askForNameInTwo(bool inTwo)
{
    name_->field()->setPlaceholder(inTwo ? "请输入名" : "请输入真实姓名");
    for (const auto &row : {name_, surname_})
        row->field()->setText({});
    showRows();
}

std::shared_ptr<TickRow> RegisterOneController::agreement(const std::shared_ptr<Button> &next)
{
    constexpr qreal besideTick = 120;
    auto row = make<TickRow>("我同意", true);
    row->onTick([next](bool ticked) { next->setEnabled(ticked); });
    const auto link = make<Button>(QRectF(0, 0, view()->width() - besideTick, 44), "《畅途58858服务协议》", [this] {
        const QUrl page(SecurityAuth::shared().nationalUrl() + "m/static/page/58858.html");
        open(make<WebPageController>("服务协议", page));
    });
    link->setFont(systemFont(13));
    link->setTitleColor(qiroBlueColor());
    link->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    row->setAccessoryView(link);
    return row;
}

void RegisterOneController::choosePlace()
{
    open(makeProvinceViewController(
        RegionChooser{.chosen = [this](const ProcityResultDataProvCity &region) { setPlace(region); },
                      .located = [this](const QString &province, const QString &city) { findPlace(province, city); },
                      .isFromRegisterPage = true}));
}

// The national service knows the city, or a province that knows it better.
void RegisterOneController::findPlace(const QString &province, const QString &city)
{
    const QString busy = "验证中...", name = city.chopped(1); // without the "市"
    const auto found = [=, this](const CityByPositionResultData &known) {
        ProcityResultDataProvCity place{
            .fzjg = known.fzjg, .ym = known.ym, .csmc = known.csmc, .provinceName = province};
        if (known.state == u"0")
            return setPlace(place);
        const auto foundThere = [=, this](const CityByPositionNextResultData &own) mutable {
            place.fzjg = own.fzjg;
            place.csmc = own.csmc;
            setPlace(place);
        };
        RegionManager::shared().getCityByPositionNext(name, known.ym, awaited(foundThere, busy));
    };
    RegionManager::shared().getCityByPosition(name, awaited(found, busy));
}

void RegisterOneController::setPlace(const ProcityResultDataProvCity &place)
{
    if (place.fzjg != place_.fzjg || !proof_)
        proof_ = std::make_shared<RegisterProof>(place.fzjg);
    place_ = place;
    SecurityAuth::shared().setHostUrl(place.ym);
    location_->setValue(place.provinceName + place.csmc);
    form_->update();
}

QString RegisterOneController::sfzmmc() const
{
    return document_->value().first(1);
}

QString RegisterOneController::fault() const
{
    const bool inTwo = nameHasPoint_->isTicked();
    const QString password = password_->fault();
    return firstFault({
        {!isValid(number_->text()), "请输入证件号码"},
        {sfzmmc() == u"A" && !chk18PaperId(number_->text()), "证件号码格式不正确"},
        {!isValid(name_->text()), inTwo ? "请输入名" : "请输入真实姓名"},
        {inTwo && !isValid(surname_->text()), "请输入姓"},
        {!isValid(phone_->text()), "请输入手机号码"},
        {!isMobileNumber(phone_->text()), "手机号码格式错误"},
        {!email_->text().isEmpty() && !isValidEmail(email_->text()), "邮箱格式错误"},
        {location_->value() == noPlace, "请选择注册省市"},
        {!password.isEmpty(), password},
        {!isValid(place_.fzjg) || !isValid(place_.ym), "注册省市对应的服务器异常"},
    });
}

UserRegisterParam RegisterOneController::registerParam() const
{
    const bool inTwo = nameHasPoint_->isTicked();
    return {.sfzmmc = sfzmmc(),
            .sfzmhm = trim(number_->text()).toUpper(),
            .password1 = password_->text(),
            .password2 = password_->repeat()->text(),
            .xm = trim(inTwo ? name_->text() + "·" + surname_->text() : name_->text()),
            .sjhm = trim(phone_->text()),
            .dzyx = filterValidStr(trim(email_->text())), // goes along also where there is none
            .fzjg = place_.fzjg};
}

void RegisterOneController::nextStep()
{
    endEditing();
    if (const QString text = fault(); !text.isEmpty())
        return makeToast(text);
    const LoginRegisterModel user{.registerParam = registerParam()};
    const auto accepted = [=, this] {
        makeToast("验证完成");
        open(make<RegisterTwoController>(user, proof_));
    };
    LoginRegisterManager::shared().registerFirstByUser(user, awaited(accepted, "验证中..."));
}
