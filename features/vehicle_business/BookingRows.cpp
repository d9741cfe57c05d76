#include "features/vehicle_business/BookingRows.h"

#include "ui/Colors.h"
#include "ui/Dates.h"

BookingStatusRow::BookingStatusRow() : TableCell(CellStyle::Value)
{
    setSelectionStyle(SelectionStyle::None);
    for (const auto &label : {textLabel(), detailLabel()})
        label->setFont(systemFont(14));
    textLabel()->setTextColor(midBlackColor());
}

void BookingStatusRow::setBooking(const CarCheckoutAppointmentModel &booking)
{
    static const QMap<CarCheckoutAppointmentModel::Status, QString> names{
        {CarCheckoutAppointmentModel::Status::Booked, "预约成功"},
        {CarCheckoutAppointmentModel::Status::Cancelled, "取消预约"},
        {CarCheckoutAppointmentModel::Status::Inspected, "完成检验"},
        {CarCheckoutAppointmentModel::Status::Missed, "未按期检验"}};
    const auto status = booking.status();
    textLabel()->setText(getDateStringByFormat(booking.GXSJ1, "yyyy-MM-dd HH:mm:ss", "yyyy-MM-dd HH:mm"));
    detailLabel()->setText(names.value(status));
    detailLabel()->setTextColor(status == CarCheckoutAppointmentModel::Status::Booked ? orangeColor()
                                                                                      : qiroGrayColor());
}

std::vector<CaptionedLine> linesOf(const CarCheckoutAppointmentModel &booking)
{
    return {{"预约车辆：", booking.HPHM},
            {"预约时段：", booking.YYRQ + " " + booking.YYSDSM},
            {"检验地点：", booking.DWDZ},
            {"预约码：", booking.YYM}};
}
