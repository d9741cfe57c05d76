#pragma once

#include "features/regions/BusinessPanel.h"
#include "features/regions/OfficeList.h"
#include "ui/BaseViewController.h"

class BaseMapController;

/// The second tab: the offices of a city that deal with a business.
class DirectoryViewController : public BaseViewController
{
public:
    DirectoryViewController() { setTitle("指南"); }

    void back() override;

protected:
    void viewDidLoad() override;

private:
    void addBarButtons();
    void settleCity();
    void setCity(const QString &name, const QString &office);
    void loadDirectoryData();
    void cityButtonPressed();
    void locationButtonPressed();
    void searchButtonPressed();

    std::shared_ptr<Button> cityButton_;
    std::unique_ptr<OfficeList> offices_;
    std::shared_ptr<BusinessPanel> businesses_;
    std::weak_ptr<BaseMapController> map_;
    QString fzjg_; // of the city
};
