#pragma once

#include "features/regions/RegionListController.h"

/// The opened provinces, below the city where the phone is or the place of the user's registration.
class ProvinceViewController : public RegionListController
{
public:
    explicit ProvinceViewController(RegionChooser chooser);

    int numberOfSections() override { return 2; }
    int numberOfRows(int section) override;
    std::shared_ptr<TableCell> cellForRow(const IndexPath &path) override;
    qreal heightForRow(const IndexPath &path) override;
    qreal headerHeight(int) override { return 30; }
    qreal footerHeight(int) override { return 1; }
    std::shared_ptr<View> headerView(int section) override;
    void didSelectRow(const IndexPath &path) override;

protected:
    void viewDidLoad() override;
    void picked(const ProcityResultData &province) override { openRegion(province); }
    std::shared_ptr<ViewController> nextLevel(const ProcityResultData &province, const Regions &cities) override;

private:
    enum class Place { Locating, Found, Failed };

    void loadData();
    void offerToLoadAgain();
    void show(const Regions &provinces);
    void loadLocation();
    QString placeText() const;
    void pickedPlace();
    void pickedLocatedCity();
    void checkCityIsOpen();

    Place place_ = Place::Locating;
    QString provinceString_, loction_; // where the phone is; while that is not known, why
};
