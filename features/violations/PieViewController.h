#pragma once

#include "core/SessionRecords.h"
#include "features/violations/VehicleViolations.h"
#include "platform/TextLayout.h"
#include "ui/BaseViewController.h"

class Button;
class CustomSegmentView;
class ImageView;
class Label;
class PieChartView;

/// A year of a vehicle's violations: how its fines divide into classes.
class PieViewController : public BaseViewController
{
public:
    explicit PieViewController(const vehsData &car);

protected:
    void viewDidLoad() override;

private:
    void addYears();
    void addChart();
    void addLegend();

    void loadData(int year);
    void failed(const QString &message);
    void reloadView();
    void showTotals();
    void showLegend(std::vector<TextRun> text);
    void selectedFinish(int index);
    void detailClick();

    const vehsData car_;
    const int firstYear_; // on offer
    int yearNum_ = 0;     // whose violations show; 0 before any do
    QList<wfflArrayVios> vios_;
    int selectIndex_ = -1;

    std::shared_ptr<CustomSegmentView> years_;
    std::shared_ptr<PieChartView> pieChartView_;
    std::shared_ptr<Label> centerLbl_, showReultLbl_;
    std::shared_ptr<Button> detailBtn_;
    std::shared_ptr<ImageView> arrow_;
};
