#include "features/home/HomepageViewController.h"

#include "features/account/account.h"
#include "features/binding/binding.h"
#include "features/exam_booking/exam_booking.h"
#include "features/exam_info/exam_info.h"
#include "features/home/HomeDriverViewController.h"
#include "features/home/HotArticleDetailController.h"
#include "features/home/MessageViewController.h"
#include "features/licence/licence.h"
#include "features/payments/payments.h"
#include "features/plate_choice/plate_choice.h"
#include "features/progress/progress.h"
#include "features/regions/regions.h"
#include "features/vehicle_business/vehicle_business.h"
#include "features/violations/violations.h"
#include "platform/IconBadge.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "platform/Screen.h"
#include "platform/TableView.h"
#include "ui/Colors.h"
#include "ui/RootContainer.h"
#include "ui/Text.h"
#include "ui/Toast.h"

namespace {

struct BusinessTile
{
    QString title, image;
    std::function<void(BaseViewController &)> open = {}; // a tile without any fills the last line
    bool isPublic = false;                               // a guest may open it too
};

/// The title is that of the screen where the vehicle is chosen.
auto carBusiness(BusinessStyle style, const QString &title)
{
    return [=](BaseViewController &page) { openVehicleBusiness(page, style, title); };
}

auto licenceBusiness(BusinessStyle style)
{
    return [style](BaseViewController &page) { enterLicenceBusiness(page, style); };
}

struct Section
{
    QString title; // the first one has the news instead
    QList<BusinessTile> tiles;
};

const QList<Section> businessArray = {
    {{},
     {{"考试预约", "icon_11", enterExamBooking},
      {"预选号牌", "icon_05", openPlateChoice},
      {"违法处理", "icon_18", openViolationHandling},
      {"罚款缴纳", "icon_16", openFines}}},
    {"机动车业务",
     {{"预选号牌", "icon_05", openPlateChoice},
      {"选号号段公布", "icon_19", openNumberSegments, true},
      {"补换号牌", "icon_02", carBusiness(BusinessStyle::PlateReplacement, "补换号牌")},
      {"补换行驶证", "icon_03", carBusiness(BusinessStyle::PermitReplacement, "补换行驶证")},
      {"补领合格标志", "icon_04", carBusiness(BusinessStyle::StickerReplacement, "补合格标志")},
      {"检验预约", "icon_01", carBusiness(BusinessStyle::InspectionBooking, "检验预约")},
      {"变更联系方式", "icon_23", carBusiness(BusinessStyle::VehicleContactChange, "机动车变更联系方式")},
      {}}},
    {"驾驶证业务",
     {{"考试预约", "icon_11", enterExamBooking},
      {"考试信息公布", "icon_20", openExamInfo, true},
      {"期满换证", "icon_07", licenceBusiness(BusinessStyle::LicenceRenewal)},
      {"超龄换证", "icon_09", licenceBusiness(BusinessStyle::OverAgeRenewal)},
      {"损毁换证", "icon_10", licenceBusiness(BusinessStyle::DamagedLicence)},
      {"遗失补证", "icon_08", licenceBusiness(BusinessStyle::LostLicence)},
      {"延期换证", "icon_12", licenceBusiness(BusinessStyle::RenewalExtension)},
      {"延期审验", "icon_14", licenceBusiness(BusinessStyle::ReviewExtension)},
      {"延期提交身体证明", "icon_15", licenceBusiness(BusinessStyle::HealthProofExtension)},
      {"变更联系方式", "icon_25", changeLicenceContact},
      {"考试费缴纳", "icon_24", openExamFees},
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
    observe("CarOrDriverChanged", [this](auto &summary) {
        if (const auto *arrived = std::any_cast<HomeInfoResultData>(&summary))
            showSummary(*arrived);
    });
    observe("kReloadHomeData", [this](auto &) { loadHomeData(true); });
    observe("kReloadHomeDataAnimate", [this](auto &) { businessCollectionView_->startRefresh(); });
    for (const auto choice : {"kHomeLocateNotification", "kHomeSelectProvinceNotification"})
        observe(choice, [this](auto &) { loadTopHotListData(); });
    // Whoever comes to see what has become of a submission may have had no network right after it.
    onReturn([this] {
        if (!isGuest() && HomeManager::shared().isOutdated())
            loadHomeData(true);
    });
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
    right = {barButton(Image::named("icon_schedule"), [this] { openProgress(*this); })};
    if (SecurityAuth::shared().userinfo.userinfo.dwsx == u"9")
        right.push_back(barButton(Image::named("qr_code_scan"), [this] { openScanner(*this); }));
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
    loadHomeData(true);
    loadHomeData(false); // shows at once, where there was an answer before
}

void HomepageViewController::headerRefreshing()
{
    if (!isGuest())
        loadHomeData(true);
    loadTopHotListData();
}

void HomepageViewController::loadHomeData(bool needUpdate)
{
    HomeManager::shared().home(needUpdate, whileOpen([this](const Reply<Nothing> &reply) {
                                   businessCollectionView_->endRefresh();
                                   if (!reply.ok() && !isToastInSight()) // of what was submitted, perhaps
                                       makeToast(reply.message);
                               }));
}

void HomepageViewController::showSummary(const HomeInfoResultData &summary)
{
    const MyHomeModel home = MyHomeModel::of(summary);
    homeInfoView_->setCount(InfoTile::Cars, home.carCount);
    homeInfoView_->setCount(InfoTile::Licence, home.ljjf);
    homeInfoView_->setCount(InfoTile::Violations, home.surveilCount);
}

void HomepageViewController::reloadMyMessage()
{
    const int unread = isGuest() ? 0 : HomeManager::shared().messages().unReadCount;
    homeInfoView_->setCount(InfoTile::Messages, QString::number(unread));
    setIconBadge(unread);
}

void HomepageViewController::loadTopHotListData()
{
    askOwnRegion(Host::HotMessage);
    HotMessageManager::shared().getTopHotMessageList(whileNewest(topNews_, [this](const Reply<NewsList> &reply) {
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

// Ways into the other screens

void HomepageViewController::selectTile(InfoTile tile)
{
    if (isGuest())
        return askToSignIn();
    switch (tile) {
    case InfoTile::Cars:
        return openHomeCars(*this);
    case InfoTile::Licence:
        return withLicence(*this, [this] { open(make<HomeDriverViewController>()); });
    case InfoTile::Violations:
        return openMyViolations(*this);
    case InfoTile::Messages:
        return open(make<MessageViewController>());
    }
}

void HomepageViewController::openNews(const CMS_BannerListResult &item)
{
    if (!item.xwlj.isEmpty())
        open(make<HotArticleDetailController>(item.xwlj));
}

void HomepageViewController::receiveMsgBusiness(const QString &title)
{
    constexpr std::size_t guideTab = 1;
    if (title == u"期满换证")
        enterLicenceBusiness(*this, BusinessStyle::LicenceRenewal);
    else if (title == u"违法处理")
        openViolationHandling(*this);
    else if (title == u"检验预约")
        openVehicleBusiness(*this, BusinessStyle::InspectionBooking, title);
    else if (title == u"业务指南")
        RootContainer::shared().selectTab(guideTab);
}
