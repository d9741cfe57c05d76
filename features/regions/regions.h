// Provinces, cities and areas with their servers, places to go to, and where the phone is. What other rooms and
// features may use of it. The few files that need more include it from here as well: DirectoryModel.h for the places,
// PlaceChooser.h for lists of them, BaiduLocationManager.h for where the phone is, LocalCitySelection.h,
// RegionManager.h, CityFilterController.h.
#pragma once

#include <QList>
#include <QString>

#include <functional>
#include <memory>

class BaseMapController;
class BaseViewController;
class ViewController;
enum class Host;
struct DirectoryModel;

/// The second tab: the offices of the administration.
std::shared_ptr<ViewController> makeDirectoryViewController();

/// Which pins the service map has.
enum class SiteKind { Handling = 0, Bank = 1, Inspection = 2, Exam = 8, PickUp = 10, Office = 12 };
/// Shows one place on the map, and the way to it.
void openPlace(BaseViewController &from, const DirectoryModel &place, SiteKind kind, const QString &title = {});
/// Shows several, each of which leads to its own map. A list that still loads hands them on when they come.
std::shared_ptr<BaseMapController> openPlaces(BaseViewController &from, const QList<DirectoryModel> &places,
                                              SiteKind kind, const QString &title);

/// Has addresses, ways and the map's ground come from the platform. The app's start calls it.
void startMapKit();

/// What a person chose: a province as a whole, a city or an area.
struct ProcityResultDataProvCity
{
    QString fzjg;         // its issuing office
    QString ym;           // its server, or that of the region around it
    QString csmc;         // its name
    QString provinceName; // for display: the names of the regions around it, where they say more than its own server

    bool operator==(const ProcityResultDataProvCity &) const = default;
};
/// Where the user is registered, or the city that a guest came in with.
ProcityResultDataProvCity ownRegion();
/// From now on the module asks the server of that region.
void askOwnRegion(Host module);

/// How a screen opens the region chooser. Push the chooser: after the choice it goes back to the screen below it.
struct RegionChooser
{
    std::function<void(const ProcityResultDataProvCity &region)> chosen = {};

    // The first row offers the city where the phone is. Unless the screen wants its names as they are, the chooser
    // finds out which region that is and hands it over like any other.
    std::function<void(const QString &province, const QString &city)> located = {};
    // With this, the first row offers the place of the user's registration instead.
    std::function<void()> registered = {};

    bool isFromRegisterPage = false; // lists the provinces of the national service, not those of the user's server
    QString title = "区域列表", cityTitle = "选择城市";
};
std::shared_ptr<ViewController> makeProvinceViewController(RegionChooser chooser);
/// Opens a chooser that offers ownRegion() first. What else it does is the caller's to say.
void chooseRegion(BaseViewController &from, const std::function<void(const ProcityResultDataProvCity &region)> &chosen,
                  RegionChooser chooser = {});

/// These choosers make the choice the LocalCitySelection. A guest is then let in; or the personal centre comes back,
/// and "kHomeSelectProvinceNotification" tells a guest's home page.
enum PushType { ForGuestEntry = 1, ForPersonalCentre = 2 };
std::shared_ptr<ViewController> makeProvinceViewController(int pushType);
