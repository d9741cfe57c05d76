#include "features/regions/BaseMapController.h"

#include "features/regions/BaiduLocationManager.h"
#include "features/regions/MapCallout.h"
#include "features/regions/RouteAnnotation.h"
#include "platform/Label.h"
#include "platform/ScrollView.h"
#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/PhoneMenu.h"
#include "ui/Text.h"

namespace {

constexpr int streetLevel = 15;

const QMap<SiteKind, QString> pins = {
    {SiteKind::Handling, "GPS_wfcl"}, {SiteKind::Bank, "GPS_fkjn"}, {SiteKind::Inspection, "GPS_clnj"},
    {SiteKind::Exam, "GPS_KS"},       {SiteKind::PickUp, "GPS_ZQ"}, {SiteKind::Office, "zn_map"},
};

QList<Coordinate> positionsOf(const QList<DirectoryModel> &places)
{
    QList<Coordinate> positions;
    for (const DirectoryModel &place : places)
        if (place.position)
            positions.append(*place.position);
    return positions;
}

} // namespace

BaseMapController::BaseMapController(const DirectoryModel &place, SiteKind kind, const QString &title)
    : directoryModelAry_{place}, isOne_(true), kind_(kind)
{
    setTitle(validOr(title, "地图详情"));
}

BaseMapController::BaseMapController(const QList<DirectoryModel> &places, SiteKind kind, const QString &title)
    : directoryModelAry_(places), isOne_(false), kind_(kind)
{
    setTitle(title);
}

void BaseMapController::take(const QList<DirectoryModel> &places, const QString &failure)
{
    directoryModelAry_ = places;
    showSites();
    makeToast(failure);
}

void BaseMapController::viewDidLoad()
{
    mapView_ = add<MapView>(view()->bounds());
    if (isOne_)
        addPanel();
    showSites();
    locatePhone();
}

void BaseMapController::addPanel()
{
    constexpr qreal edge = 10, gap = 5, caption = 45, around = 2;
    const DirectoryModel &place = directoryModelAry_.first();
    const qreal wide = view()->width();
    const auto panel = add<ScrollView>(QRectF(0, 0, wide, 0));
    panel->setBackgroundColor(Qt::white);
    panel->setBorder(0.5, qiroGrayColor());

    const auto write = [&](const QString &text, qreal left, qreal top, qreal size) {
        const auto label = panel->add<Label>(QRectF(left, top, wide - left - edge, 0), text);
        label->setFont(systemFont(size));
        label->setTextColor(size > 14 ? QColor(Qt::black) : midBlackColor());
        label->setMaxLines(0);
        label->setHeight(textSize(text, label->font(), label->width()).height());
        return label->bottom();
    };
    qreal bottom = write(place.name, edge, edge, 15) + gap;
    write("地址：", edge, bottom, 14);
    bottom = write(place.address, edge + caption, bottom, 14) + gap;
    qreal phones = bottom - around;
    bottom = write(captionOfPhones(place), edge, bottom, 14);
    for (const QString &phone : place.phoneArr) {
        const auto button = underlinedButton({edge + caption, phones, 0, 0}, phone, [phone] { callOneOf({phone}); });
        button->setMaxLines(0);
        const QSizeF size = button->sizeThatFits({wide - caption - 3 * edge, 1e6});
        button->setFrame({button->frame().topLeft(), size.grownBy({0, around, edge, around})});
        panel->addSubview(button);
        phones = button->bottom();
    }
    panel->setContentSize({wide, qMax(bottom, phones) + edge});
    panel->setHeight(qMin(panel->contentSize().height(), view()->height() / 2)); // the map is what one came for
    panel->setBottom(view()->height());
    mapView_->setHeight(panel->top());
    if (place.position)
        addNavigationButton();
}

void BaseMapController::addNavigationButton()
{
    const auto button = add<Button>(QRectF(view()->width() - 80, 10, 70, 35), "导航", [this] { showNavigation(); });
    button->setImage(Image::named("location_daohang"));
    button->setFont(systemFont(15));
    button->setTitleColor(Qt::white);
    button->setBackgroundColor(dhColor());
    button->setCornerRadius(5);
}

void BaseMapController::showSites()
{
    const QImage pin = Image::named(pins[kind_]).pixels();
    std::vector<MapMarker> markers;
    for (const DirectoryModel &place : directoryModelAry_) {
        if (!place.position)
            continue;
        const auto lead = [this, place] { open(make<BaseMapController>(place, kind_, QString())); };
        const auto callout = [this, place, lead] {
            return make<MapCallout>(place.name, "地址：" + place.address, isOne_ ? std::function<void()>() : lead);
        };
        markers.push_back({.place = *place.position, .picture = pin, .callout = callout});
    }
    const QList<Coordinate> positions = positionsOf(directoryModelAry_);
    mapView_->setMarkers(std::move(markers));
    if (positions.isEmpty())
        return;
    if (!isOne_)
        return mapView_->showPlaces(positions, 1); // close together they still show where in the country they are
    mapView_->setZoomLevel(streetLevel);
    mapView_->setCenterCoordinate(positions.first());
}

// The phone's place, and the way from there

void BaseMapController::locatePhone()
{
    BaiduLocationManager &service = BaiduLocationManager::shareLocation();
    coordinate2D_ = service.lastPosition();
    if (coordinate2D_)
        showPhone();
    makeToastActivity("定位中...");
    if (kind_ == SiteKind::Office)
        view()->setTouchable(true); // the offices can be looked at meanwhile
    service.awaitPosition(whileOpen([this](const auto &position, const QString &error) { located(position, error); }));
}

void BaseMapController::located(const std::optional<Coordinate> &position, const QString &error)
{
    hideToastActivity();
    if (!position) {
        whyNowhere_ = error;
        return makeToast(error);
    }
    coordinate2D_ = position;
    showPhone();
    if (isOne_)
        destination() ? drawRoute() : makeToast("暂无该地点的位置信息");
}

/// Only where there is nothing else to look at.
void BaseMapController::showPhone()
{
    if (positionsOf(directoryModelAry_).isEmpty())
        mapView_->setCenterCoordinate(*coordinate2D_);
}

void BaseMapController::showNavigation()
{
    if (!coordinate2D_)
        return makeToast(whyNowhere_);
    if (!BaiduLocationManager::showNavigation(*destination()))
        makeToast("设备不支持导航");
}

void BaseMapController::drawRoute()
{
    findDrivingRoute(*coordinate2D_, *destination(), whileOpen([this](const std::optional<DrivingRoute> &route) {
        if (route && !route->steps.isEmpty())
            showRoute(*route);
    }));
}

void BaseMapController::showRoute(const DrivingRoute &route)
{
    QList<Coordinate> line;
    for (const RouteStep &step : route.steps)
        line += step.points;
    mapView_->setMarkers(routeMarkers(route));
    mapView_->setLine(line);
    mapView_->showPlaces(line, 0, true);
}
