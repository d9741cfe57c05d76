#include "features/home/HomepageViewController.h"

#include "features/home/BusinessChecks.h"
#include "features/home/HotArticleDetailController.h"
#include "features/regions/regions.h"
#include "platform/IconBadge.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/PhotoPicker.h"
#include "platform/Screen.h"
#include "platform/TableView.h"
#include "ui/Alert.h"
#include "ui/CljyXzViewController.h"
#include "ui/Colors.h"
#include "ui/RootContainer.h"
#include "ui/Text.h"
#include "ui/Toast.h"

namespace {

using Page = HomepageViewController;

struct BusinessTile
{
    QString title, image;
    std::function<void(Page &)> open = {}; // a tile without any fills the last line
    bool isPublic = false;                 // a guest may open it too
};

auto screen(const char *name)
{
    return [name](Page &) { notBuiltYet(name); };
}

/// The title is that of the screen where the vehicle is chosen.
auto carBusiness(int style, const QString &title)
{
    return [=](Page &page) { page.handleCarBusiness(style, title); };
}

auto licenceBusiness(int style)
{
    return [style](Page &page) { page.handleLicenseBusiness(style); };
}

struct Section
{
    QString title; // the first one has the news instead
    QList<BusinessTile> tiles;
};

const QList<Section> businessArray = {
    {{},
     {{"考试预约", "icon_11", &Page::enterApplyTest},
      {"预选号牌", "icon_05", screen("CarNumPlaceController")},
      {"违法处理", "icon_18", &Page::enterViolations},
      {"罚款缴纳", "icon_16", screen("FinePaymentListViewController")}}},
    {"机动车业务",
     {{"预选号牌", "icon_05", screen("CarNumPlaceController")},
      {"选号号段公布", "icon_19", screen("HdgbViewController"), true},
      {"补换号牌", "icon_02", carBusiness(1, "补换号牌")},
      {"补换行驶证", "icon_03", carBusiness(2, "补换行驶证")},
      {"补领合格标志", "icon_04", carBusiness(3, "补合格标志")},
      {"检验预约", "icon_01", carBusiness(4, "检验预约")},
      {"变更联系方式", "icon_23", carBusiness(17, "机动车变更联系方式")},
      {}}},
    {"驾驶证业务",
     {{"考试预约", "icon_11", &Page::enterApplyTest},
      {"考试信息公布", "icon_20", screen("ExamInfoViewController"), true},
      {"期满换证", "icon_07", licenceBusiness(8)},
      {"超龄换证", "icon_09", licenceBusiness(11)},
      {"损毁换证", "icon_10", licenceBusiness(10)},
      {"遗失补证", "icon_08", licenceBusiness(9)},
      {"延期换证", "icon_12", licenceBusiness(12)},
      {"延期审验", "icon_14", licenceBusiness(13)},
      {"延期提交身体证明", "icon_15", licenceBusiness(14)},
      {"变更联系方式", "icon_25", licenceBusiness(18)},
      {"考试费缴纳", "icon_24", screen("ExamCostPaymentViewController")},
      {}}},
};

class HomePlateCell : public GridCell
{
public:
    HomePlateCell()
    {
        setBackgroundColor(Qt::white);
        plateImage_ = add<ImageView>();
        plateImage_->setContentMode(ContentMode::AspectFit);
        plateTitle_ = add<Label>();
        plateTitle_->setFont(systemFont(11));
        plateTitle_->setTextColor(darkBlackColor());
        plateTitle_->setAlignment(Qt::AlignHCenter);
        plateTitle_->setAlignsTop(true);
        plateTitle_->setMaxLines(2);
    }

    void setData(const BusinessTile &tile)
    {
        setSelectionStyle(tile.open ? SelectionStyle::Gray : SelectionStyle::None);
        plateImage_->setImage(tile.image.isEmpty() ? Image() : Image::named(tile.image));
        plateTitle_->setText(tile.title);
        setNeedsLayout();
    }

protected:
    void layoutSubviews() override
    {
        // A picture and one line of title stand in the middle, as far as that leaves room for a second line.
        const QSizeF line = textSize(plateTitle_->text(), plateTitle_->font());
        const qreal side = Screen::main().points().width() / 10, room = height() - side;
        const qreal top = qMin((room - line.height()) / 2, room - 2 * line.height()) - 1;
        plateImage_->setFrame({(width() - side) / 2, top, side, side});

        // A title too long for one line is parted in the middle.
        const qreal titleWidth = line.width() > width() - 6 ? line.width() / 2 + 2 : width();
        plateTitle_->setFrame({(width() - titleWidth) / 2, plateImage_->bottom() + 2, titleWidth, 2 * line.height()});
    }

private:
    std::shared_ptr<ImageView> plateImage_;
    std::shared_ptr<Label> plateTitle_;
};

bool isGuest()
{
    return !SecurityAuth::shared().loginFlag;
}

void askToSignIn()
{
    RootContainer::shared().showController(Overlay::SignIn);
}

} // namespace

void HomepageViewController::viewDidLoad()
{
    navigationItem().left = {make<ImageView>(Image::named("home_logo"))};

    const qreal width = view()->width();
    homeInfoView_ = add<HomeInfoView>(QRectF(0, 0, width, 80));
    homeInfoView_->onSelect([this](InfoTile tile) { selectTile(tile); });

    newsScrollView_ = make<NewsScrollView>(QRectF(0, 0, width, NewsScrollView::heightFor(width)));
    newsScrollView_->onSelect([this](const CMS_BannerListResult &item) { openNews(item); });

    const qreal top = homeInfoView_->bottom();
    businessCollectionView_ = add<GridView>(QRectF(0, top, width, view()->height() - top));
    businessCollectionView_->setBackgroundColor(TableView::groupedBackground());
    businessCollectionView_->setItemSize({(width - 3) / 4, (width - 3) / 5});
    businessCollectionView_->setSpacing(1, 1);
    businessCollectionView_->onRefresh([this] { headerRefreshing(); });
    businessCollectionView_->setSource(this);

    observe("reloadMyMessage", [this](auto &) { reloadMyMessage(); });
    observe("kMessageBusinessNoti", [this](auto &title) { receiveMsgBusiness(std::any_cast<QString>(title)); });
    observe("kReloadHomeData", [this](auto &) { loadHomeData(true); });
    observe("kReloadHomeDataAnimate", [this](auto &) { businessCollectionView_->startRefresh(); });
    for (const auto choice : {"kHomeLocateNotification", "kHomeSelectProvinceNotification"})
        observe(choice, [this](auto &) { loadTopHotListData(); });
}

void HomepageViewController::observe(const QString &notification, std::function<void(const std::any &)> handler)
{
    NotificationCenter::shared().observe(weak_from_this(), notification, std::move(handler));
}

void HomepageViewController::addBarButtonItems()
{
    if (isGuest())
        return;
    auto &right = navigationItem().right;
    right = {barButton(Image::named("icon_schedule"), [] { notBuiltYet("BusinessProgressController"); })};
    if (SecurityAuth::shared().userinfo.userinfo.dwsx == u"9")
        right.push_back(barButton(Image::named("qr_code_scan"), [this] { enterQRCodeScanning(); }));
    updateNavigationItem();
}

// Loading

void HomepageViewController::loadData()
{
    view();
    reloadMyMessage();
    loadTopHotListData();
    if (isGuest())
        return;
    loadHomeData(false); // at once, where the last answer is still good
    loadHomeData(true);
}

void HomepageViewController::headerRefreshing()
{
    if (!isGuest())
        loadHomeData(true);
    loadTopHotListData();
}

void HomepageViewController::loadHomeData(bool needUpdate)
{
    HomeManager::shared().home(needUpdate, whileOpen([this](const Reply<HomeInfoResultData> &reply) {
                                   businessCollectionView_->endRefresh();
                                   if (reply.ok())
                                       showSummary(reply.data);
                                   else
                                       makeToast(reply.message);
                               }));
}

void HomepageViewController::showSummary(const HomeInfoResultData &summary)
{
    SecurityAuth &session = SecurityAuth::shared();
    session.currentCarArray = summary.vehs;
    session.setDriverData(summary.drvs);

    const MyHomeModel home = MyHomeModel::of(summary);
    homeInfoView_->setCount(InfoTile::Cars, home.carCount);
    homeInfoView_->setCount(InfoTile::Licence, home.ljjf);
    homeInfoView_->setCount(InfoTile::Violations, home.surveilCount);
    NotificationCenter::shared().post("CarOrDriverChanged");
}

void HomepageViewController::reloadMyMessage()
{
    myMessages_ = isGuest() ? MyMessageModel() : HomeManager::shared().messages();
    homeInfoView_->setCount(InfoTile::Messages, QString::number(myMessages_.unReadCount));
    setIconBadge(myMessages_.unReadCount);
}

void HomepageViewController::loadTopHotListData()
{
    if (isGuest())
        SecurityAuth::shared().setHost(Host::HotMessage, LocalCitySelection::url());
    else
        SecurityAuth::shared().resetHost(Host::HotMessage);
    HotMessageManager::shared().getTopHotMessageList(whileOpen([this](const Reply<NewsList> &reply) {
        businessCollectionView_->endRefresh();
        if (!reply.ok())
            makeToast(reply.message);
        newsScrollView_->setNews(reply.ok() ? reply.data : NewsList());
    }));
}

// The grid

int HomepageViewController::numberOfItemSections()
{
    return int(businessArray.size());
}

int HomepageViewController::numberOfItems(int section)
{
    return int(businessArray[section].tiles.size());
}

std::shared_ptr<GridCell> HomepageViewController::cellForItem(const IndexPath &path)
{
    const auto cell = businessCollectionView_->dequeue<HomePlateCell>("HomePlateCell");
    cell->setData(businessArray[path.section].tiles[path.row]);
    return cell;
}

qreal HomepageViewController::itemHeaderHeight(int section)
{
    return section == 0 ? newsScrollView_->height() : 40;
}

std::shared_ptr<View> HomepageViewController::itemHeaderView(int section)
{
    if (section == 0)
        return newsScrollView_;
    auto header = make<View>();
    const auto title = header->add<Label>(QRectF(0, 10, view()->width(), 29), businessArray[section].title);
    title->setInsets({15, 0, 15, 0});
    title->setBackgroundColor(Qt::white);
    title->setTextColor(darkBlackColor());
    title->setFont(systemFont(15));
    return header;
}

void HomepageViewController::didSelectItem(const IndexPath &path)
{
    const BusinessTile &tile = businessArray[path.section].tiles[path.row];
    if (isGuest() && !tile.isPublic)
        return askToSignIn();
    if (tile.open)
        tile.open(*this);
}

// Ways into the businesses

void HomepageViewController::enterApplyTest()
{
    makeToastActivity();
    findExamEntry(whileOpen([this](const Reply<ExamEntry> &reply) {
        hideToastActivity();
        if (!reply.ok())
            return makeToast(reply.message);
        switch (reply.data.step) {
        case ExamStep::EvaluatePastExams:
            return notBuiltYet("ATJudgeViewController");
        case ExamStep::ChooseCity:
            return notBuiltYet("ATCityListViewController");
        case ExamStep::ReadNotice:
            return readNotice(5, reply.data.fzjg, "ATInfoViewController");
        case ExamStep::SeeBookings:
            return notBuiltYet("ATAUTOSucceedViewController");
        case ExamStep::Nowhere:
            return;
        }
    }));
}

void HomepageViewController::enterViolations()
{
    const bool hasCar = !SecurityAuth::shared().currentCarArray.isEmpty();
    notBuiltYet(hasCar ? "DWIllegalCarViewController" : "AddCarController");
}

void HomepageViewController::handleCarBusiness(int /*style*/, const QString & /*title*/)
{
    const bool hasCar = !SecurityAuth::shared().currentCarArray.isEmpty();
    notBuiltYet(hasCar ? "CljyCarsViewController" : "AddCarController");
}

void HomepageViewController::handleLicenseBusiness(int style)
{
    const SecurityAuth &session = SecurityAuth::shared();
    if (!session.driverFlag)
        return bindLicence();
    const QString fzjg = session.driverData->fzjg;
    makeToastActivity();
    checkLicenceBusiness(style, fzjg, whileOpen([=, this](const Reply<Nothing> &reply) {
                             hideToastActivity();
                             if (!reply.ok())
                                 return makeToast(reply.message);
                             constexpr int contactChange = 18;
                             readNotice(style, fzjg,
                                        style == contactChange ? "ChangeLxfsViewController" : "YhsgViewController");
                         }));
}

/// The business begins with the screen of this name once the notice of the office was agreed to.
void HomepageViewController::readNotice(int style, const QString &fzjg, const char *firstScreen)
{
    navigationController()->push(make<CljyXzViewController>(BusinessNotice{
        .businessStyle = BusinessStyle(style), .fzjg = fzjg, .agreed = [firstScreen](auto &) { notBuiltYet(firstScreen); }}));
}

void HomepageViewController::bindLicence()
{
    notBuiltYet("AddDriverController");
}

void HomepageViewController::selectTile(InfoTile tile)
{
    if (isGuest())
        return askToSignIn();
    const auto &session = SecurityAuth::shared();
    const qsizetype cars = session.currentCarArray.size();
    switch (tile) {
    case InfoTile::Cars:
        return notBuiltYet(cars > 0 ? "HomeCarViewController" : "AddCarController");
    case InfoTile::Licence:
        return session.driverFlag ? notBuiltYet("HomeDriverViewController") : bindLicence();
    case InfoTile::Violations:
        return notBuiltYet(cars == 0 ? "AddCarController" : cars == 1 ? "CarDetailController" : "CarsViewController");
    case InfoTile::Messages:
        return notBuiltYet("MessageViewController");
    }
}

void HomepageViewController::openNews(const CMS_BannerListResult &item)
{
    if (!item.xwlj.isEmpty())
        navigationController()->push(make<HotArticleDetailController>(item.xwlj));
}

void HomepageViewController::receiveMsgBusiness(const QString &title)
{
    constexpr std::size_t guideTab = 1;
    if (title == u"期满换证")
        handleLicenseBusiness(8);
    else if (title == u"违法处理")
        enterViolations();
    else if (title == u"检验预约")
        handleCarBusiness(4, title);
    else if (title == u"业务指南")
        RootContainer::shared().selectTab(guideTab);
}

void HomepageViewController::enterQRCodeScanning()
{
    if (hasCamera())
        notBuiltYet("QRCodeScanningViewController");
    else
        showAlert({.title = "温馨提示", .text = "请在《设置》中允许《畅途58858》使用相机"});
}
