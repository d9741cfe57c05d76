#include "features/delivery/XzdzViewController.h"

#include "core/RememberMe.h"
#include "features/delivery/AddressSuggestions.h"
#include "features/delivery/PAProvinceViewController.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

static const QString notMatched =
    "您输入的地址未能和邮政EMS地址库正确匹配，继续使用该地址，选择[确认]（需要等待邮政人员"
    "人工匹配成功后，才能为您办理业务）；重新输入地址，请选择[取消]。";

static QString regionText(const PostAddressModel &address)
{
    QStringList names{address.dqsf, address.dqcs, address.dqqh};
    names.removeAll(QString());
    return names.isEmpty() ? "省/市/区" : names.join('/');
}

static std::shared_ptr<FieldRow> numberRow(const QString &title, const QString &placeholder, const QString &number)
{
    const auto row = make<FieldRow>(title, placeholder);
    row->field()->setKeyboard(Keyboard::NumberPad);
    row->field()->setText(number);
    return row;
}

XzdzViewController::XzdzViewController(const DeliveryQuestion &question, const PostAddressModel &address)
    : question_(question), address_(address)
{
    const auto own = [](const char *what) { return RememberMe::getObjectFromRememberMeByKey(what).toString(); };
    const bool isNew = address.sxh.isEmpty();
    setTitle(isNew ? "新增地址" : "编辑地址");
    if (isNew) {
        address_.sjrxm = own("qiroUserName");
        address_.sjrsjh = own("qiroPhone");
    }
}

void XzdzViewController::viewDidLoad()
{
    region_ = make<ValueRow>("所在地区", regionText(address_));
    region_->onChoose([this] { chooseRegion(); });
    street_ = make<TextRow>("请输入详细街道地址");
    street_->setTitle("街道地址");
    street_->field()->setText(address_.dqjd);
    street_->field()->onChange([this] { streetChanged(); });
    street_->field()->onEdit([this](const TextRange &, const QString &text) {
        if (text == u"\n")
            endEditing();
        return text != u"\n";
    });
    street_->field()->onBegin([this] { suggest(); });
    street_->field()->onEnd([this] { stopSuggesting(); });
    postcode_ = numberRow("邮政编码", "请输入邮政编码", address_.sjryzbm);
    postcode_->field()->setTypingLimit(6);
    landline_ = numberRow("联系电话", "请输入固定电话", address_.sjrlxdh);
    default_ = make<TickRow>("设置默认地址", address_.isDefault(), TickLook::Circle);
    default_->onTick([this](bool ticked) {
        address_.mrdz = ticked ? "1" : "0";
        endEditing();
    });

    form_ = add<Form>(view()->bounds());
    form_->onTap([this] { endEditing(); }); // the suggestions cover fields that come next
    form_->setSections({{.rows = {make<ValueRow>("收件人", address_.sjrxm), make<ValueRow>("手机号码", address_.sjrsjh),
                                  region_, street_, postcode_, landline_}},
                        {.rows = {default_}}});
    form_->setSubmit("保存", [this] { save(); });
    suggestions_ = add<AddressSuggestions>([this](const MatchedAddress &match) { take(match); });
}

void XzdzViewController::viewWillDisappear(bool animated)
{
    BaseViewController::viewWillDisappear(animated);
    endEditing();
}

void XzdzViewController::chooseRegion()
{
    open(make<PAProvinceViewController>(whileOpen([this](const QList<Division> &region) {
        take(region);
        navigationController()->popTo(*this);
        if (isValid(street()))
            street_->field()->becomeFirstResponder(); // the post can say now where that is
    })));
}

void XzdzViewController::take(const QList<Division> &region)
{
    const Division province = region.value(0), city = region.value(1), district = region.value(2);
    address_.dqsf = province.value;
    address_.dqsfxzqh = province.key;
    address_.dqcs = city.value;
    address_.dqcsxzqh = city.key;
    address_.dqqh = district.value;
    address_.dqqhxzqh = district.key;
    address_.ltbmbh.clear();
    region_->setValue(regionText(address_));
    form_->update();
}

/// What the post knew of the old text doesn't hold for the new one.
void XzdzViewController::streetChanged()
{
    address_.ltbmbh.clear();
    stopSuggesting();
    suggest();
}

/// Also when the user comes back to a street that he has typed faster than the post answered.
void XzdzViewController::suggest()
{
    address_.dqjd = street();
    if (isValid(address_.ltbmbh) || !isValid(address_.dqjd) || !isValid(address_.dqqhxzqh))
        return;
    const auto show = [this](const Reply<AddressMatches> &reply) {
        suggestions_->show(reply.data.result, street_->convertTo(*view(), {0, street_->height()}).y());
    };
    DeliveryManager::shared().checkAddress(address_, whileNewest(checks_, show));
}

void XzdzViewController::stopSuggesting()
{
    checks_.drop();
    suggestions_->hide();
}

void XzdzViewController::take(const MatchedAddress &match)
{
    street_->field()->setText(match.address);
    address_.ltbmbh = match.code;
    form_->update();
    endEditing();
}

/// In one line, though a pasted one may have several.
QString XzdzViewController::street() const
{
    return street_->text().simplified();
}

QString XzdzViewController::fault() const
{
    const auto length = street().size(), landline = landline_->text().size();
    return firstFault({
        {!isValid(address_.dqsf), "请选择您所在的省市区"},
        {!isValid(street()), "请输入您的详细地址"},
        {length < 5, "地址长度不能少于5个字符"},
        {length > 50, "地址长度不能大于50"},
        {!isValid(postcode_->text()), "请输入邮政编码"},
        {postcode_->text().size() != 6, "邮政编码位数不正确"},
        {isValid(landline_->text()) && landline < 6, "联系电话格式不正确"},
    });
}

void XzdzViewController::save()
{
    endEditing();
    if (const QString wrong = fault(); !wrong.isEmpty())
        return makeToast(wrong);
    if (isValid(address_.ltbmbh))
        send();
    else
        confirm(notMatched, whileOpen([this] { send(); }));
}

void XzdzViewController::send()
{
    PostAddressModel address = address_;
    address.dqjd = street();
    address.sjryzbm = postcode_->text();
    address.sjrlxdh = landline_->text();
    address.sjrdz = QStringList{address.dqsf, address.dqcs, address.dqqh, address.dqjd}.join(' ').simplified();
    DeliveryManager::shared().save(question_, address, submitted([this] { back(); }, "获取中...", {}, "保存完成"));
}
