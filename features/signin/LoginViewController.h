#pragma once

#include "core/BaseServerAuth.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

class PictureCodeRow;
class TextField;

/// Signs somebody in, or lets him look around without an account.
class LoginViewController : public BaseViewController, public TableSource
{
protected:
    void viewDidLoad() override;
    void viewWillAppear(bool animated) override;
    void viewWillDisappear(bool animated) override;

    int numberOfRows(int) override { return int(rows.size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override { return rows[path.row]; }
    qreal heightForRow(const IndexPath &path) override;

private:
    class AccountField;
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

    std::shared_ptr<TableView> loginTableView;
    std::vector<std::shared_ptr<TableCell>> rows; // those that show, from the top
    std::shared_ptr<PictureCodeRow> codeRow;
    std::shared_ptr<AccountHistoryRow> historyRow;
    std::shared_ptr<AccountField> nameField;
    std::shared_ptr<TextField> pwdField;
    std::shared_ptr<Button> indicateButton;
    std::shared_ptr<View> footnote; // at the foot of the screen, while the form leaves room for it
    int totalInputCount = 3;        // attempts before a picture code is asked for
};
