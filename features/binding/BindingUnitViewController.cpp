#include "features/binding/BindingUnitViewController.h"

#include "features/binding/AddCarController.h"
#include "features/binding/UnitAddDriverController.h"
#include "features/binding/UnitListController.h"
#include "platform/NotificationCenter.h"
#include "ui/CustomSegmentView.h"

void BindingUnitViewController::viewDidLoad()
{
    segmentView_ = add<CustomSegmentView>(QRectF(0, 0, view()->width(), 44), QStringList{"驾驶证申请", "机动车申请"});
    segmentView_->onSelect([this](int) { showPage(); });
    learnBindings();
    NotificationCenter::shared().observe(weak_from_this(), "CarOrDriverChanged", whileOpen([this](const std::any &) {
                                             learnBindings();
                                             showPage();
                                         }));
}

void BindingUnitViewController::learnBindings()
{
    const SecurityAuth &session = SecurityAuth::shared();
    isBound_[0] = session.driverFlag;
    isBound_[1] = !session.currentCarArray.isEmpty();
}

void BindingUnitViewController::viewWillAppear(bool animated)
{
    BaseViewController::viewWillAppear(animated);
    showPage();
}

std::vector<std::shared_ptr<ViewController>> BindingUnitViewController::shownChildren() const
{
    return shown_ ? std::vector{shown_} : std::vector<std::shared_ptr<ViewController>>();
}

std::shared_ptr<ViewController> BindingUnitViewController::makePage(bool ofVehicles, bool isBound)
{
    if (isBound)
        return make<UnitListController>(ofVehicles ? UnitSide::Vehicles : UnitSide::Licences);
    const AfterBinding next = [this](BaseViewController &page) {
        if (&page == shown_.get()) // else something may be typed on the other one
            back();
    };
    if (ofVehicles)
        return make<AddCarController>(next);
    return make<UnitAddDriverController>(next);
}

void BindingUnitViewController::showPage()
{
    const bool ofVehicles = segmentView_->chosen() == 1, isBound = isBound_[ofVehicles];
    auto &page = pages_[ofVehicles][isBound];
    if (page && page == shown_)
        return;
    endEditing();
    if (shown_) {
        shown_->leave(false);
        shown_->view()->setHidden(true);
    }
    if (!page) {
        page = makePage(ofVehicles, isBound);
        page->setViewFrame(view()->bounds().adjusted(0, segmentView_->bottom(), 0, 0));
        addChild(page);
        view()->addSubview(page->view());
    }
    shown_ = page;
    shown_->view()->setHidden(false);
    shown_->enter(false);
}
