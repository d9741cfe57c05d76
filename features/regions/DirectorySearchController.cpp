#include "features/regions/DirectorySearchController.h"

#include "features/regions/DirectoryManager.h"
#include "features/regions/regions.h"
#include "ui/Text.h"

void DirectorySearchController::viewDidLoad()
{
    addSearchField();
    offices_ = std::make_unique<OfficeList>(*this, view()->bounds());
    offices_->table()->onTap([this] { searchTf_->resignFirstResponder(); });
    historyView_ = add<HistoryView>(view()->bounds());
    historyView_->onSelect([this](const QString &keyWord) {
        searchTf_->setText(keyWord);
        searchMe();
    });
}

void DirectorySearchController::addSearchField()
{
    constexpr qreal besideField = 68, high = 30;
    searchTf_ = make<TextField>(QRectF(0, 0, qMin(290.0, view()->width() - besideField), high), "地点");
    searchTf_->setFont(systemFont(14));
    searchTf_->setTextInsets({10, 0, 0, 0});
    searchTf_->setBackgroundColor(Qt::white);
    searchTf_->setCornerRadius(high / 2);
    searchTf_->setReturnKey(ReturnKey::Search);
    searchTf_->onReturn([this] { searchMe(); });
    const auto magnifier = make<Button>(QRectF(0, 0, high, high), QString(), [this] { searchMe(); });
    magnifier->setImage(Image::named("directory_search"));
    searchTf_->setRightView(magnifier, {-5, 0});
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
    const auto &place = BaiduLocationManager::shareLocation().currentGeoResult();
    DirectoryManager::shared().searchDirectoryWithKeyWord(
        keyWord, fzjg_, "", place ? std::optional(place->location) : std::nullopt,
        awaited([this](const QList<DirectoryModel> &found) { offices_->show(found); }, "获取中..."));
}
