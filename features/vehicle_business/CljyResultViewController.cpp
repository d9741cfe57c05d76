#include "features/vehicle_business/CljyResultViewController.h"

#include "features/vehicle_business/BhCarManager.h"
#include "features/vehicle_business/BookingRows.h"
#include "features/vehicle_business/CljyCancelViewController.h"
#include "platform/NotificationCenter.h"
#include "ui/Colors.h"
#include "ui/CustomSegmentView.h"
#include "ui/Text.h"

namespace {

using Status = CarCheckoutAppointmentModel::Status;

/// The picture that the station reads.
class CodeRow : public TableCell
{
public:
    CodeRow() { setSelectionStyle(SelectionStyle::None); }
    void setCode(const QImage &code) { code_->setImage(code); }
    QSizeF sizeThatFits(const QSizeF &available) const override { return {available.width(), side + 2 * margin}; }

protected:
    void layoutSubviews() override
    {
        TableCell::layoutSubviews();
        code_->setFrame({(width() - side) / 2, margin, side, side});
    }

private:
    static constexpr qreal side = 160;
    const std::shared_ptr<ImageView> code_ = contentView()->add<ImageView>();
};

/// What can be done about a booking, side by side.
class ActionsRow : public TableCell
{
public:
    ActionsRow()
    {
        setSelectionStyle(SelectionStyle::None);
        setBackgroundColor(qiroLightGrayColor());
        divider_->setBackgroundColor(lineColor());
        for (const auto &button : {route_, cancel_}) {
            button->setFont(systemFont(14));
            button->setTitleColor(qiroBlueColor());
            button->setTitleColor(qiroGrayColor(), ControlState::Disabled);
        }
    }
    void setActions(std::function<void()> route, std::function<void()> cancel)
    {
        route_->setEnabled(bool(route));
        route_->onTap(std::move(route));
        cancel_->onTap(std::move(cancel));
    }
    QSizeF sizeThatFits(const QSizeF &available) const override { return {available.width(), 50}; }

protected:
    void layoutSubviews() override
    {
        TableCell::layoutSubviews();
        const qreal half = width() / 2;
        route_->setFrame({0, 0, half, height()});
        cancel_->setFrame({half, 0, half, height()});
        divider_->setFrame({half, 10, 1, height() - 20});
    }

private:
    const std::shared_ptr<Button> route_ = contentView()->add<Button>(QRectF(), "查看路线"),
                                  cancel_ = contentView()->add<Button>(QRectF(), "取消预约");
    const std::shared_ptr<View> divider_ = contentView()->add<View>();
};

const QList<Status> segmentStatuses[] = {{Status::Booked}, {Status::Cancelled}, {Status::Inspected, Status::Missed}};

} // namespace

CljyResultViewController::CljyResultViewController(vehsData car, const QString &fzjg)
    : car_(std::move(car)), fzjg_(fzjg)
{
    setTitle("预约结果");
}

void CljyResultViewController::viewDidLoad()
{
    constexpr qreal barHeight = 44;
    const QRectF all = view()->bounds();
    segments_ = add<CustomSegmentView>(QRectF(0, 0, all.width(), barHeight), QStringList{"已预约", "已取消", "已完成"});
    segments_->onSelect([this](int) { bookings_.restart(); });
    tableView_ = add<TableView>(all.adjusted(0, barHeight, 0, 0), TableStyle::Grouped);
    tableView_->setSource(this);
    bookings_.start(*this, tableView_, "您好，暂无您查询的信息。", [this](const auto &page) {
        const auto rows = [this](const auto &answer) { return ofSegment(answer); };
        const auto total = [this](const auto &answer) { return int(ofSegment(answer).size()); };
        codes_.removeIf([](const auto &code) { return code.value().isNull(); }); // another try
        BhCarManager::shared().carCheckoutResult(car_, fzjg_, page.answer(rows, total));
    });
    NotificationCenter::shared().observe(weak_from_this(), "CljyChangeNotification",
                                         [this](auto &) { bookings_.setOutdated(); });
}

QList<CarCheckoutAppointmentModel>
CljyResultViewController::ofSegment(const QList<CarCheckoutAppointmentModel> &all) const
{
    QList<CarCheckoutAppointmentModel> found;
    for (const auto &booking : all)
        if (segmentStatuses[segments_->chosen()].contains(booking.status()))
            found << booking;
    // A vehicle is inspected once: the first booking is the one that counts.
    return segments_->chosen() == 0 ? found.first(qMin<qsizetype>(1, found.size())) : found;
}

int CljyResultViewController::numberOfRows(int section)
{
    return booking(section).status() == Status::Booked ? RowCount : Code;
}

std::shared_ptr<TableCell> CljyResultViewController::cellForRow(const IndexPath &path)
{
    const CarCheckoutAppointmentModel &booking = this->booking(path.section);
    if (path.row == Heading) {
        const auto cell = tableView_->dequeue<BookingStatusRow>("status");
        cell->setBooking(booking);
        return cell;
    }
    if (path.row == Details) {
        const auto cell = tableView_->dequeue<LinesRow>("details");
        cell->setSelectionStyle(SelectionStyle::None);
        cell->setLines(linesOf(booking));
        return cell;
    }
    if (path.row == Code) {
        const auto cell = tableView_->dequeue<CodeRow>("code");
        cell->setCode(codes_.value(booking.XH));
        loadQR(booking);
        return cell;
    }
    const auto cell = tableView_->dequeue<ActionsRow>("actions");
    const auto showRoute = [=, this] { openPlace(*this, booking.station(), SiteKind::Inspection); };
    cell->setActions(booking.station().position ? std::function<void()>(showRoute) : nullptr,
                     [=, this] { cancelResult(booking); });
    return cell;
}

/// Once for each booking and list. Without its picture there is still the code in words.
void CljyResultViewController::loadQR(const CarCheckoutAppointmentModel &booking)
{
    if (codes_.contains(booking.XH))
        return;
    codes_.insert(booking.XH, {});
    BhCarManager::shared().getQRCarNum(booking, whileOpen([this, xh = booking.XH](const Reply<Picture> &reply) {
                                           codes_[xh] = reply.data.image;
                                           tableView_->reloadData();
                                       }));
}

void CljyResultViewController::cancelResult(const CarCheckoutAppointmentModel &booking)
{
    const auto cancelled = [this] {
        constexpr int cancelledOnes = 1;
        segments_->setChosen(cancelledOnes);
        bookings_.restart();
    };
    // It may be at another office than the one whose list this is.
    open(make<CljyCancelViewController>(booking, validOr(booking.FZJG, fzjg_), whileOpen(cancelled)));
}
