#pragma once

#include "ui/BaseViewController.h"
#include "ui/Form.h"

class TextField;

/// Without it nothing binds: six characters from an SMS to the phone of the account, or four that a picture shows.
struct ConfirmCode
{
    QString functionId; // the business whose SMS it is; none for a picture
    QString fzjg = {}, type = {};
    QString placeholder = {}; // where the field asks in words of its own
    bool anyLength = false;   // only an empty code is refused, in the words of the field
};

/// The last step of a business, or the one that cancels it: the facts once more, a code, and the button that binds.
class ConfirmController : public BaseViewController
{
protected:
    explicit ConfirmController(ConfirmCode code, const QString &title = "确认提交");

    void viewDidLoad() override;
    void viewWillDisappear(bool animated) override;
    /// Asked for once. A row that changes later calls its list's update().
    virtual std::vector<FormSection> facts() = 0;
    /// Sends everything, and waits with submittedOnce(), or with submitted() where it cancels something. Whatever the
    /// answer, the code stays for another try.
    virtual void submit(const QString &code) = 0;

    /// Like submitted(), where the forms below could send the same again: whoever is back there when it has been done,
    /// or comes back later, is led on to where the businesses begin.
    template<class Then>
    auto submittedOnce(Then then, const QString &text = "加载中...", const QString &success = {})
    {
        return [answered = submitted(std::move(then), text, success),
                leaveForm = leavingForm()](const auto &reply) mutable {
            answered(reply);
            if (reply.ok())
                leaveForm();
        };
    }

private:
    std::shared_ptr<TableCell> makeCodeRow();
    void confirm();
    std::function<void()> leavingForm();

    const ConfirmCode code_;
    std::shared_ptr<TextField> field_;
};
