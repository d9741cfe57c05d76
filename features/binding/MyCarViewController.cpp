#include "features/binding/MyCarViewController.h"

#include "features/binding/AddCarController.h"
#include "features/binding/BindingManager.h"
#include "features/binding/HomeCarCell.h"
#include "platform/NavigationController.h"
#include "platform/NotificationCenter.h"
#include "ui/Alert.h"
#include "ui/LinesRow.h"
#include "ui/Toast.h"

namespace {

/// A vehicle's plate above what is known of it.
class CarCard : public HomeCarCell
{
public:
    void setCar(const vehsData &car)
    {
        setCarData(car);
        lines_->setLines({{"所有人", car.syr}, {"检验有效期止", car.yxqz}, {"机动车状态", car.ztStr}});
    }

    QSizeF sizeThatFits(const QSizeF &available) const override
    {
        const QRectF room = roomForLines(available);
        return {available.width(), room.top() + lines_->sizeThatFits(room.size()).height() + gap};
    }

protected:
    void layoutSubviews() override
    {
        TableCell::layoutSubviews();
        lines_->setFrame(roomForLines(bounds().size()));
    }

private:
    static constexpr qreal gap = 15;
    QRectF roomForLines(const QSizeF &row) const
    {
        constexpr qreal top = plateBottom + gap;
        return {margin, top, row.width() - 2 * margin, qMax(0.0, row.height() - top - gap)};
    }

    const std::shared_ptr<CaptionedLines> lines_ = contentView()->add<CaptionedLines>();
};

} // namespace

void MyCarViewController::viewDidLoad()
{
    setTitle("我的机动车");
    navigationItem().right = {barButton(Image::named("icon_add_user"), [this] { open(make<AddCarController>()); })};
    carTableView_ = add<TableView>(view()->bounds(), TableStyle::Grouped);
    carTableView_->setSource(this);
    NotificationCenter::shared().observe(weak_from_this(), "CarOrDriverChanged", [this](auto &) { reloadMyCar(); });
    reloadMyCar();
}

void MyCarViewController::back()
{
    navigationController()->popToRoot();
}

void MyCarViewController::reloadMyCar()
{
    carDataArray_ = SecurityAuth::shared().currentCarArray;
    showCars();
}

void MyCarViewController::showCars()
{
    hideBlankView(*carTableView_);
    if (carDataArray_.isEmpty())
        showBlankViewWithMessage(*carTableView_, "您还没有绑定机动车");
    carTableView_->reloadData();
}

std::shared_ptr<TableCell> MyCarViewController::cellForRow(const IndexPath &path)
{
    const auto card = carTableView_->dequeue<CarCard>("car");
    card->setCar(*carDataArray_[path.section]);
    return card;
}

void MyCarViewController::prepareDeleteButton(Button &button, const IndexPath &)
{
    button.setTitle({});
    button.setImage(Image::named("icon_delete_2"));
}

void MyCarViewController::didDelete(const IndexPath &path)
{
    // The list may be another one by the time of the answer: it is this vehicle that goes, or none.
    const auto car = carDataArray_[path.section];
    confirm("请确认是否要解除绑定机动车?", whileOpen([=, this] { unbind(*car); }), "解除绑定");
}

void MyCarViewController::unbind(const vehsData &car)
{
    const auto isIt = [hpzl = car.hpzl, hphm = car.hphm](const std::shared_ptr<vehsData> &other) {
        return other->hpzl == hpzl && other->hphm == hphm;
    };
    if (std::ranges::none_of(carDataArray_, isIt))
        return;
    if (car.owner == u"2")
        return makeToast("非本人机动车，请到窗口办理解绑。");
    const auto unbound = [=, this] {
        carDataArray_.removeIf(isIt);
        showCars();
    };
    BindingManager::shared().unBindCar(car, submitted(unbound, "解绑中...", {}, "解绑完成"));
}
