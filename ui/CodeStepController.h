#pragma once

#include "ui/BaseViewController.h"
#include "ui/PhoneCodeButton.h"

class PhoneCodeRow;

struct CodeStep
{
    QString title;
    QString phone;
    QString functionId; // the business for which the code is sent
    CodeToasts toasts = CodeToasts::Outcome;
    QString submit;               // what the button says
    QString fzjg = {}, type = {}; // some businesses name the office and their kind
    QString missing = "请输入手机验证码";
};

/// A step that goes on once somebody has typed the code that his phone got.
class CodeStepController : public BaseViewController
{
protected:
    explicit CodeStepController(CodeStep step);

    void viewDidLoad() override;
    virtual void submit(const QString &code) = 0;

private:
    void sendCode();
    void checkCode();

    const CodeStep step_;
    std::shared_ptr<PhoneCodeRow> code_;
};
