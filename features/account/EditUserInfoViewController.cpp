#include "features/account/EditUserInfoViewController.h"

#include "platform/NavigationController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

namespace {

constexpr int longestAddress = 50, postcodeLength = 6;

QString addressFault(const QString &address)
{
    if (address.size() < 10)
        return "请输入10个字以上的联系地址";
    return address.size() > longestAddress ? "请输入50字以内的联系地址" : QString();
}

QString mailFault(const QString &mail)
{
    return isValidEmail(mail) ? QString() : "邮箱格式错误";
}

QString postcodeFault(const QString &postcode)
{
    if (postcode.size() != postcodeLength)
        return "邮编位数为6位";
    return isDigits(postcode) ? QString() : "请输入数字";
}

} // namespace

struct EditUserInfoViewController::Detail
{
    const char *title, *missing;
    QString ChangeUserInfoParam::*field;
    Keyboard keyboard;
    int limit; // none for 0
    QString (*fault)(const QString &text);
};

const EditUserInfoViewController::Detail &EditUserInfoViewController::detailOf(EditStyle style)
{
    static const Detail details[] = {
        {"联系地址", "请输入联系地址", &ChangeUserInfoParam::yjdz, Keyboard::Default, longestAddress, addressFault},
        {"电子邮箱", "请输入邮箱地址", &ChangeUserInfoParam::dzyx, Keyboard::Email, 0, mailFault},
        {"邮政编码", "请输入邮政编码", &ChangeUserInfoParam::yzbm, Keyboard::PhonePad, postcodeLength, postcodeFault},
    };
    return details[int(style) - int(EditStyle::Address)];
}

EditUserInfoViewController::EditUserInfoViewController(ChangeUserInfoParam stored, EditStyle style)
    : stored_(std::move(stored)), detail_(detailOf(style))
{
    setTitle(detail_.title);
    navigationItem().right = {barButton("保存", [this] { saveMe(); })};
}

void EditUserInfoViewController::viewDidLoad()
{
    input_ = make<TextRow>(detail_.missing, 0, 60);
    input_->field()->setKeyboard(detail_.keyboard);
    input_->field()->setText(stored_.*detail_.field);
    addClearButton();
    add<Form>(view()->bounds())->setSections({{.rows = {input_}}});
}

void EditUserInfoViewController::addClearButton()
{
    TextView *const field = input_->field().get();
    const auto clear = make<Button>(QRectF(0, 0, 40, 44));
    clear->setImage(Image::named("userinfoDelete"));
    clear->setHidden(true);
    clear->onTap([field, clear = clear.get()] {
        field->setText({});
        clear->setHidden(true);
    });
    input_->setAccessoryView(clear);
    field->onEdit([field, clear = clear.get(), limit = detail_.limit](const TextRange &range, const QString &typed) {
        const auto length = field->text().size() - range.length + typed.size();
        const bool fits = typed.isEmpty() || limit == 0 || length <= limit;
        if (!fits || typed == u"\n")
            return false;
        clear->setHidden(typed.isEmpty());
        return true;
    });
}

void EditUserInfoViewController::viewDidAppear(bool)
{
    input_->field()->becomeFirstResponder();
}

void EditUserInfoViewController::saveMe()
{
    endEditing();
    const QString text = input_->text();
    if (!isValid(text))
        return makeToast(detail_.missing);
    if (text == stored_.*detail_.field)
        return back();
    if (const QString fault = detail_.fault(text); !fault.isEmpty())
        return makeToast(fault);
    ChangeUserInfoParam changed = stored_;
    changed.*detail_.field = text;
    UserInfoCenterManager::shared().changeUserInfo(changed, submitted([this] { back(); }, "保存中...", "保存成功"));
}
