#pragma once

#include "core/BaseServerAuth.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

class AccountField;
class PictureCodeRow;
class TextField;

/// Signs somebody in, or lets him look around without an account.
class LoginViewController : public BaseViewController, public TableSource
{
protected:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;

    int numberOfRows(int) override { return int(rows_.size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override { return rows_[path.row]; }
    qreal heightForRow(const IndexPath &path) override;

private:
    class AccountHistoryRow;

    void addForm();
    std::shared_ptr<TableCell> nameRow();
    std::shared_ptr<TableCell> passwordRow();
    void prepare(TextField &field);
    void addFootnote();
    std::shared_ptr<View> header();
    std::shared_ptr<View> footer();

    void login();
    QString objection() const;
    void enter(const BaseUserLoginResultData &data);
    void refuse(const Reply<BaseUserLoginResultData> &reply);
    void askForPictureCode();
    void visit();
    void forgetPassword();
    void registerMe();
    void showPushIds();

    void openHistoryView();
    void closeHistoryView();
    void chooseAccount(const QString &userId);
    void forgetAccount(const QString &userId);
    bool isShowPullDown() const;
    void showFootnoteWhereFree();

    std::shared_ptr<TableView> loginTableView_;
    std::vector<std::shared_ptr<TableCell>> rows_; // those that show, from the top
    std::shared_ptr<PictureCodeRow> codeRow_;
    std::shared_ptr<AccountHistoryRow> historyRow_;
    std::shared_ptr<AccountField> nameField_;
    std::shared_ptr<TextField> pwdField_;
    std::shared_ptr<Button> indicateButton_;
    std::shared_ptr<View> footnote_; // at the foot of the screen, while the form leaves room for it
    int totalInputCount_ = 3;        // attempts before a picture code is asked for
};
