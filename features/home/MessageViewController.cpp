#include "features/home/MessageViewController.h"

#include "core/MessageDBManager.h"
#include "features/home/HomeManager.h"
#include "features/home/PushMessageTableViewCell.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/MessageTypes.h"
#include "ui/Toast.h"

static void tellOfChange()
{
    NotificationCenter::shared().post("reloadMyMessage");
}

void MessageViewController::viewDidLoad()
{
    setTitle("我的消息");
    navigationItem().right = {barButton(Image::named("icon_delete_2"), [this] { deleteClick(); })};
    messageView_ = add<TableView>(view()->bounds());
    messageView_->setBackgroundColor(TableView::groupedBackground());
    messageView_->setSeparatorInset(0);
    messageView_->setSource(this);
    NotificationCenter::shared().observe(weak_from_this(), "reloadMyMessage", [this](auto &) { reloadMyMessage(); });
    reloadMyMessage();
}

/// A message that comes while the page is open belongs to what the user sees, and clears. What was changed on the page
/// itself shows there already.
void MessageViewController::reloadMyMessage()
{
    QList<ArticleModel> stored = HomeManager::shared().messages().messages;
    if (!std::ranges::equal(stored, myMessageA_, {}, &ArticleModel::contentid, &ArticleModel::contentid)) {
        for (ArticleModel &message : stored)
            message.isAttached = std::ranges::any_of(myMessageA_, [&](const ArticleModel &shown) {
                return shown.isAttached && shown.contentid == message.contentid;
            });
        myMessageA_ = stored;
        messageView_->reloadData();
    }
    showWhetherEmpty();
}

void MessageViewController::showWhetherEmpty()
{
    if (myMessageA_.isEmpty())
        showBlankViewWithMessage(*messageView_, "您好，暂无我的消息记录。");
    else
        hideBlankView(*messageView_);
}

std::shared_ptr<TableCell> MessageViewController::cellForRow(const IndexPath &path)
{
    const ArticleModel &article = myMessageA_[path.row];
    const auto cell = messageView_->dequeue<PushMessageTableViewCell>("MainCell");
    cell->setArticle(article);
    cell->onBusiness([this, type = article.type] { didClickMessageType(type); });
    return cell;
}

qreal MessageViewController::heightForRow(const IndexPath &path)
{
    return myMessageA_[path.row].isAttached ? automatic : PushMessageTableViewCell::foldedHeight;
}

void MessageViewController::didSelectRow(const IndexPath &path)
{
    ArticleModel &article = myMessageA_[path.row];
    article.isAttached = !article.isAttached;
    const bool wasRead = std::exchange(article.isRead, true);
    messageView_->reloadRows({path});
    if (wasRead)
        return;
    MessageDBManager::sharedInstance().readMessage(article.contentid, "myMessage");
    tellOfChange();
}

void MessageViewController::didDelete(const IndexPath &path)
{
    if (!MessageDBManager::sharedInstance().deleteSingleMessageDataByID(myMessageA_[path.row].contentid))
        return;
    myMessageA_.removeAt(path.row);
    messageView_->deleteRows({path});
    tellOfChange();
}

void MessageViewController::deleteClick()
{
    confirm("确定清空我的消息？", whileOpen([this] { deleteAll(); }));
}

void MessageViewController::deleteAll()
{
    if (MessageDBManager::sharedInstance().deleteAllMessage())
        tellOfChange();
}

void MessageViewController::didClickMessageType(const QString &type)
{
    routeToViewType(getBusinessTitleByMessageType(type));
}

void MessageViewController::routeToViewType(const QString &business)
{
    navigationController()->pop(false);
    NotificationCenter::shared().post("kMessageBusinessNoti", business);
}
