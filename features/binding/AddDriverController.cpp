#include "features/binding/AddDriverController.h"

#include "features/binding/BindingManager.h"
#include "ui/DesignScale.h"
#include "ui/Form.h"
#include "ui/FormRows.h"

void AddDriverController::viewDidLoad()
{
    constexpr int digits = 12;
    setTitle("绑定驾驶证信息");
    number_ = make<FieldRow>("档 案 编 号", "请输入驾驶证档案编号");
    number_->field()->setKeyboard(Keyboard::Ascii);
    number_->field()->setTypingLimit(digits);
    number_->setHelp("dabh");

    const auto form = add<Form>(view()->bounds());
    form->setHeader(make<ImageView>(DesignScale::ofScreen().rect(0, 0, 320, 70), Image::named("img_bangdingche")));
    form->setSections({{.rows = {number_}}});
    form->setSubmit("确定", [this] { addDriver(); });
}

void AddDriverController::viewWillDisappear(bool animated)
{
    BaseViewController::viewWillDisappear(animated);
    number_->field()->setText({});
}

void AddDriverController::addDriver()
{
    endEditing();
    const QString number = number_->text();
    if (!isValid(number))
        return makeToast("请输入档案编号");
    BindingManager::shared().bindDriver({.dabh = number}, {},
                                        submitted([this] { next_(*this); }, "绑定中...", "绑定成功"));
}
