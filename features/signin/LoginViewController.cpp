#include "features/signin/LoginViewController.h"

#include "core/RememberMe.h"
#include "features/regions/LocalCitySelection.h"
#include "features/regions/regions.h"
#include "features/signin/AccountField.h"
#include "features/signin/FindPwdOneController.h"
#include "features/signin/LoginRegisterManager.h"
#include "features/signin/RegisterOneController.h"
#include "features/signin/signin.h"
#include "platform/Animation.h"
#include "platform/AppLifecycle.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/PushChannel.h"
#include "platform/Screen.h"
#include "platform/TextField.h"
#include "platform/Window.h"
#include "ui/Alert.h"
#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/CommonManager.h"
#include "ui/DesignScale.h"
#include "ui/PictureCodeRow.h"
#include "ui/RootContainer.h"
#include "ui/Text.h"
#include "ui/Toast.h"

namespace {

constexpr qreal textLeft = 50; // where fields begin, right of their icons
const QColor ground = 0xf3f3f3;

/// An icon, a field to fill in, and what stands at its end.
class IconRow : public TableCell
{
public:
    IconRow(const QString &icon, std::shared_ptr<TextField> field, std::shared_ptr<View> end) : field_(std::move(field))
    {
        setSelectionStyle(SelectionStyle::None);
        imageView()->setImage(Image::named(icon));
        contentView()->addSubview(field_);
        setAccessoryView(std::move(end));
    }

protected:
    void layoutSubviews() override
    {
        TableCell::layoutSubviews();
        field_->setFrame({textLeft, 0, contentView()->width() - textLeft, height()});
    }

private:
    std::shared_ptr<TextField> field_;
};

/// An account that signed in here before.
class LoginTableViewCell : public TableCell
{
public:
    explicit LoginTableViewCell(std::function<void(const QString &)> forget)
    {
        setBackgroundColor(ground);
        textLabel()->setFont(systemFont(16));
        textLabel()->setTextColor(midBlackColor());
        textLabel()->setInsets({textLeft - 15, 0, 0, 0});
        const auto deleteButton = make<Button>(QRectF(0, 0, 30, 44));
        deleteButton->setImage(Image::named("delete"));
        deleteButton->onTap([this, forget = std::move(forget)] { forget(userId_); });
        setAccessoryView(deleteButton);
    }

    void show(const QString &userId)
    {
        userId_ = userId;
        textLabel()->setText(hideSFZMSubString(userId));
    }

private:
    QString userId_;
};

qreal rowHeight()
{
    return DesignScale::ofScreen().y(44);
}

} // namespace

/// The accounts that signed in here before; a few show at a time.
class LoginViewController::AccountHistoryRow : public TableCell, public TableSource
{
public:
    using Action = std::function<void(const QString &userId)>;

    AccountHistoryRow(Action choose, Action forget)
        : accounts_(RememberMe::getAccountHistoryList()), choose_(std::move(choose)), forget_(std::move(forget)),
          list_(add<TableView>())
    {
        list_->setRowHeight(rowHeight());
        list_->setSeparatorInset(0);
        list_->setBackgroundColor(ground);
        list_->setSource(this);
    }

    bool isEmpty() const { return accounts_.isEmpty(); }
    qreal fittingHeight() const { return rowHeight() * qMin<qreal>(accounts_.size(), 3); }

    void remove(const QString &userId)
    {
        const int row = int(accounts_.indexOf(userId));
        accounts_.removeAt(row);
        list_->deleteRows({{0, row}});
    }

protected:
    int numberOfRows(int) override { return int(accounts_.size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override
    {
        const auto cell = list_->dequeue<LoginTableViewCell>("account", forget_);
        cell->show(accounts_[path.row]);
        return cell;
    }
    void didSelectRow(const IndexPath &path) override { choose_(accounts_[path.row]); }

    void layoutSubviews() override
    {
        TableCell::layoutSubviews();
        list_->setFrame(bounds());
    }

private:
    QStringList accounts_;
    Action choose_, forget_;
    std::shared_ptr<TableView> list_;
};

void LoginViewController::viewDidLoad()
{
    setTitle("登录");
    view()->setBackgroundColor(qiroBlueColor()); // it goes on behind the status bar
    addForm();
    addFootnote();
    NotificationCenter::shared().observe(weak_from_this(), AppLifecycle::willEnterForeground,
                                         [this](const std::any &secondsAway) {
                                             if (std::any_cast<double>(secondsAway) < lockAfterSeconds)
                                                 return;
                                             // Who typed the password, or was signing in with it, may have gone.
                                             pwdField_->setText({});
                                             SecurityAuth::shared().abandonSignIn();
                                         });
}

void LoginViewController::viewWillAppear(bool animated)
{
    navigationController()->setNavigationBarHidden(true, animated);
}

void LoginViewController::viewWillDisappear(bool animated)
{
    navigationController()->setNavigationBarHidden(false, animated);
}

void LoginViewController::addForm()
{
    rows_ = {nameRow(), passwordRow()};
    codeRow_ = make<PictureCodeRow>([](auto answer) { CommonManager::shared().pictureCode(std::move(answer)); },
                                    "请输入验证码", "login_code");
    prepare(*codeRow_->field());
    historyRow_ = make<AccountHistoryRow>([this](const QString &userId) { chooseAccount(userId); },
                                          [this](const QString &userId) { forgetAccount(userId); });
    indicateButton_->setHidden(historyRow_->isEmpty());

    loginTableView_ = add<TableView>(Screen::main().applicationFrame());
    loginTableView_->setBackgroundColor(ground);
    loginTableView_->setBounces(false);
    loginTableView_->setSeparatorInset(0);
    loginTableView_->setRowHeight(rowHeight());
    loginTableView_->setHeader(header());
    loginTableView_->setFooter(footer());
    loginTableView_->setSource(this);
}

std::shared_ptr<TableCell> LoginViewController::nameRow()
{
    nameField_ = make<AccountField>();
    prepare(*nameField_);
    indicateButton_ = make<Button>(QRectF(0, 0, 30, rowHeight()));
    indicateButton_->setImage(Image::named("more_down"));
    indicateButton_->onTap([this] { isShowPullDown() ? closeHistoryView() : openHistoryView(); });
    return make<IconRow>("login_name", nameField_, indicateButton_);
}

std::shared_ptr<TableCell> LoginViewController::passwordRow()
{
    pwdField_ = make<TextField>(QRectF(), "请输入登录密码");
    prepare(*pwdField_);
    pwdField_->setKeyboard(Keyboard::Ascii);
    pwdField_->setSecure(true);
    pwdField_->onBegin([this] { closeHistoryView(); });
    const auto forgetButton = make<Button>(QRectF(0, 0, 80, rowHeight()), "忘记密码?", [this] { forgetPassword(); });
    forgetButton->setFont(systemFont(14));
    forgetButton->setTitleColor(Qt::black);
    forgetButton->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    return make<IconRow>("login_password", pwdField_, forgetButton);
}

void LoginViewController::prepare(TextField &field)
{
    field.setFont(systemFont(16));
    field.setClearButton(true);
    field.setReturnKey(ReturnKey::Done);
    field.onReturn([this] {
        closeHistoryView();
        endEditing();
    });
}

std::shared_ptr<View> LoginViewController::header()
{
    const auto picture = make<ImageView>(DesignScale::ofScreen().rect(0, 0, 320, 144), Image::named("img_load"));
    picture->setTouchable(true);
    picture->onLongPress(40, [this] { showPushIds(); });
    return picture;
}

std::shared_ptr<View> LoginViewController::footer()
{
    const DesignScale scale = DesignScale::ofScreen();
    auto footer = make<View>(scale.rect(0, 0, 320, 185));

    const auto loginButton = blueButton(scale.rect(10, 20, 300, 40), "登录", [this] { login(); });
    const auto registerButton = blueButton(scale.rect(10, 70, 300, 40), "注册", [this] { registerMe(); });
    registerButton->setBackgroundColor(qiroRedColor());
    const auto visitButton =
        verticalButton(scale.rect(60, 120, 200, 50), "免登录模式", Image::named("icon_visit"), [this] { visit(); });

    for (const auto &button : {loginButton, registerButton, visitButton})
        footer->addSubview(button);
    return footer;
}

void LoginViewController::addFootnote()
{
    constexpr qreal side = 25, gap = 5, aboveEdge = 40;
    const QRectF screen = Screen::main().points();
    footnote_ = add<View>(QRectF(0, screen.height() - aboveEdge, 0, side));
    footnote_->setTouchable(false);
    footnote_->add<ImageView>(QRectF(0, 0, side, side), Image::named("qiro"));
    const auto label = footnote_->add<Label>(QRectF(side + gap, 0, 200, side), "畅途58858 · 出行事，掌上办");
    label->setFont(systemFont(12));
    label->setTextColor(darkBlackColor());
    label->setWidth(label->sizeThatFits(label->bounds().size()).width());
    footnote_->setWidth(label->right());
    footnote_->setLeft((screen.width() - footnote_->width()) / 2);
}

qreal LoginViewController::heightForRow(const IndexPath &path)
{
    return rows_[path.row] == historyRow_ ? historyRow_->fittingHeight() : standard;
}

void LoginViewController::login()
{
    endEditing();
    if (const QString text = objection(); !text.isNull())
        return makeToast(text);
    const auto answered = [this](const Reply<BaseUserLoginResultData> &reply) {
        if (!reply.ok())
            return refuse(reply);
        enter(reply.data);
    };
    const Authentication user{trim(nameField_->userId()), pwdField_->text(), codeRow_->field()->text()};
    LoginRegisterManager::shared().login(user, awaited(answered, "登录中..."));
}

QString LoginViewController::objection() const
{
    if (!isValid(nameField_->userId()))
        return "请输入身份证明号码";
    if (!isValid(pwdField_->text()))
        return "请输入登录密码";
    if (pwdField_->text().contains(' '))
        return "输入的密码中不能包含空格";
    if (totalInputCount_ <= 0 && !isValid(codeRow_->field()->text()))
        return "请输入验证码";
    return {};
}

void LoginViewController::enter(const BaseUserLoginResultData &data)
{
    if (!LocalCitySelection::isComplete())
        LocalCitySelection::choose(filterCity(data.userinfo.csmc), data.userinfo.fzjg, data.userHost);

    RootContainer &root = RootContainer::shared();
    root.expectSession();
    root.setupTabbarController();
    root.reloadHome();
    root.showController(Overlay::UnlockByFingerprint);
    ::makeToast(*Window::key(), "登录成功"); // on the lock, which asks for a pattern now
}

void LoginViewController::refuse(const Reply<BaseUserLoginResultData> &reply)
{
    // The platform counts the failures of an account on all phones, and says only in words that it wants a code.
    totalInputCount_ = reply.message.contains("验证码") ? 0 : totalInputCount_ - 1;
    if (totalInputCount_ <= 0)
        askForPictureCode();
    if (reply.codeIndex == ResultCodeList::MustUpdate)
        askForUpdate(reply.message);
    else
        makeToast(reply.message);
}

void LoginViewController::askForPictureCode()
{
    if (rows_.back() == codeRow_)
        return codeRow_->renew();
    rows_.push_back(codeRow_);
    loginTableView_->insertRows({{0, int(rows_.size()) - 1}});
    showFootnoteWhereFree();
}

void LoginViewController::visit()
{
    endEditing();
    if (!LocalCitySelection::isComplete())
        return navigationController()->push(makeProvinceViewController(ForGuestEntry));
    SecurityAuth::shared().becomeGuest();
    RootContainer::shared().showController(Overlay::None);
    RootContainer::shared().reloadHome();
}

void LoginViewController::forgetPassword()
{
    SecurityAuth::shared().clearSession();
    open(make<FindPwdOneController>(*nameField_));
}

void LoginViewController::registerMe()
{
    SecurityAuth::shared().clearSession(); // an earlier search for an account names no server any more
    SecurityAuth::shared().setHostUrl(""); // the place of registration will name its own
    open(make<RegisterOneController>());
}

void LoginViewController::showPushIds()
{
    const PushChannel &push = PushChannel::shared();
    const SecurityAuth &session = SecurityAuth::shared();
    const QString text = "AppID:%1\n\nUserID:%2\n\nChannelID:%3\n\nToken:%4\n\nDeviceID:%5\n\nUrl:%6";
    showAlert({.title = "彩蛋",
               .text = text.arg(push.appId, push.userId, push.channelId, session.pushToken, session.deviceID(),
                                session.hostUrl())});
}

bool LoginViewController::isShowPullDown() const
{
    return rows_[1] == historyRow_;
}

void LoginViewController::openHistoryView()
{
    endEditing();
    rows_.insert(rows_.begin() + 1, historyRow_);
    loginTableView_->insertRows({{0, 1}});
    showFootnoteWhereFree();
    animate(0.3, [this] { indicateButton_->setRotation(180); });
}

void LoginViewController::closeHistoryView()
{
    if (!isShowPullDown())
        return;
    indicateButton_->setTouchable(false); // until the row is free to be shown again
    rows_.erase(rows_.begin() + 1);
    loginTableView_->deleteRows({{0, 1}}, whileOpen([this] { indicateButton_->setTouchable(true); }));
    showFootnoteWhereFree();
    animate(0.3, [this] { indicateButton_->setRotation(0); });
}

void LoginViewController::chooseAccount(const QString &userId)
{
    if (nameField_->text() != userId)
        pwdField_->setText({});
    nameField_->choose(userId);
    closeHistoryView();
}

void LoginViewController::forgetAccount(const QString &userId)
{
    if (userId == RememberMe::keyChainByKey("qiroUserid"))
        forgetStoredUser(Forget::User);
    RememberMe::removeFromAccountHistory(userId);
    historyRow_->remove(userId);
    if (!historyRow_->isEmpty()) {
        loginTableView_->update();
        return showFootnoteWhereFree();
    }
    closeHistoryView();
    indicateButton_->setHidden(true);
}

void LoginViewController::showFootnoteWhereFree()
{
    const qreal formEnd = loginTableView_->top() + loginTableView_->contentSize().height();
    animate(0.3, [=, this] { footnote_->setAlpha(formEnd <= footnote_->top() ? 1 : 0); });
}
