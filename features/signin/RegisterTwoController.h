#pragma once

#include "core/Reply.h"
#include "features/signin/LoginRegisterModel.h"
#include "ui/BaseViewController.h"
#include "ui/PlateRows.h"

class Form;

/// How somebody proves that he may register, as far as he has filled it in.
struct RegisterProof
{
    explicit RegisterProof(const QString &fzjg) : plate(fzjg, "请输入车牌号码") {}

    RegisterType type = RegisterType::Driver;
    PlateRows plate;
};

/// The second step of a registration: what kind of user somebody is.
class RegisterTwoController : public BaseViewController
{
public:
    RegisterTwoController(LoginRegisterModel user, std::shared_ptr<RegisterProof> proof);

protected:
    void viewDidLoad() override;

private:
    class KindRow;

    void choose(RegisterType type);
    void nextStep();
    void take(const Reply<Nothing> &answer);

    void checkIdentity();
    void requestAuthorisation();
    void proveIdentity(BaseViewController &notice, const QString &info);
    void changePhone(BaseViewController &from) const;

    LoginRegisterModel user_;
    std::shared_ptr<RegisterProof> proof_;
    std::shared_ptr<Form> form_;
    std::vector<std::shared_ptr<KindRow>> kinds_;
};
