#pragma once

#include "features/home/ArticleModel.h"
#include "platform/TableView.h"
#include "ui/BaseViewController.h"

/// The message centre: what the administration sent to the user. Most messages lead to the business that they are
/// about.
class MessageViewController : public BaseViewController, private TableSource
{
protected:
    void viewDidLoad() override;

private:
    int numberOfRows(int) override { return int(myMessageA_.size()); }
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &path) override;
    void didSelectRow(const IndexPath &path) override;
    bool canDelete(const IndexPath &) override { return true; }
    void didDelete(const IndexPath &path) override;

    void reloadMyMessage();
    void showWhetherEmpty();
    void deleteClick();
    void deleteAll();
    void didClickMessageType(const QString &type);
    void routeToViewType(const QString &business);

    std::shared_ptr<TableView> messageView_;
    QList<ArticleModel> myMessageA_;
};
