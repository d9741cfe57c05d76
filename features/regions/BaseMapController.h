#pragma once

#include "features/regions/DirectoryModel.h"
#include "features/regions/regions.h"
#include "platform/Route.h"
#include "ui/BaseViewController.h"

class MapView;

/// Places on the map: one with what is known about it and the way there, or several that each lead to such a map.
class BaseMapController : public BaseViewController
{
public:
    BaseMapController(const DirectoryModel &place, SiteKind kind, const QString &title);
    BaseMapController(const QList<DirectoryModel> &places, SiteKind kind, const QString &title);

    /// The answer for which the list of places was waiting.
    void take(const QList<DirectoryModel> &places, const QString &failure);

protected:
    void viewDidLoad() override;

private:
    void addPanel();
    void addNavigationButton();
    void showSites();
    void locatePhone();
    void located(const std::optional<Coordinate> &position, const QString &error);
    void showPhone();
    void drawRoute();
    void showRoute(const DrivingRoute &route);
    void showNavigation();
    const std::optional<Coordinate> &destination() const { return directoryModelAry_.first().position; }

    QList<DirectoryModel> directoryModelAry_;
    bool isOne_;
    SiteKind kind_;
    std::shared_ptr<MapView> mapView_;
    std::optional<Coordinate> coordinate2D_; // where the phone is
    QString whyNowhere_ = "定位中...";       // as long as that isn't known
};
