#include "features/regions/DirectorySearchController.h"

#include "features/regions/BaiduLocationManager.h"
#include "features/regions/DirectoryManager.h"
#include "features/regions/regions.h"
#include "ui/Text.h"

void DirectorySearchController::viewDidLoad()
{
    addSearchField();
    offices_ = std::make_unique<OfficeList>(*this, view()->bounds());
    historyView_ = add<HistoryView>(view()->bounds());
    historyView_->onSelect([this](const QString &keyWord) {
        searchTf_->setText(keyWord);
        searchMe();
    });
}

void DirectorySearchController::addSearchField()
{
    constexpr qreal besideField = 68;
    searchTf_ =
        make<SearchField>(QRectF(0, 0, qMin(290.0, view()->width() - besideField), 30), "地点", [this] { searchMe(); });
    navigationItem().titleView = searchTf_;
    searchTf_->becomeFirstResponder();
}

void DirectorySearchController::searchMe()
{
    searchTf_->resignFirstResponder();
    const QString keyWord = searchTf_->text();
    if (!isValid(keyWord))
        return makeToast("请输入搜索关键字");
    historyView_->setHidden(true);
    HistoryView::remember(keyWord);
    loadData(keyWord);
}

void DirectorySearchController::loadData(const QString &keyWord)
{
    const auto search = [=, this](const Answer<QList<DirectoryModel>> &found) {
        const auto phone = BaiduLocationManager::shareLocation().lastPosition();
        DirectoryManager::shared().searchDirectoryWithKeyWord(
            keyWord, fzjg_, "", phone,
            // Meanwhile the word stays the one that is searched for.
            awaited([found](const Reply<QList<DirectoryModel>> &reply) { found(reply); }));
    };
    offices_->search(search, "获取中...");
}
