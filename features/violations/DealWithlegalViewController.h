#pragma once

#include "features/violations/IllegalRecordTab.h"
#include "ui/AwaitsPayment.h"

/// The violations of a vehicle that can be handled online: some are selected, then checked together.
class DealWithlegalViewController : public BaseViewController, public AwaitsPayment
{
public:
    explicit DealWithlegalViewController(const IllegalCarModel &car);

    void paymentEnded() override { reloadMyIllega(); }

protected:
    void viewDidLoad() override;

private:
    void addFooter(const QRectF &frame);
    void showTab(std::size_t index);
    void reloadFooterUI();
    void reloadMyIllega();

    void submit();
    void openNotice(const QString &bdfzjg);
    void showVouchers();

    const IllegalCarModel carmode_;
    std::unique_ptr<IllegalRecordTab> tabs_[2]; // made when they are first chosen
    IllegalRecordTab *current_ = nullptr;
    std::shared_ptr<View> footView_;
    std::shared_ptr<Label> detailLabel_;
    std::shared_ptr<Button> dealWithButton_;
};
