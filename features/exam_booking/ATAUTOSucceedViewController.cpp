#include "features/exam_booking/ATAUTOSucceedViewController.h"

#include "features/exam_booking/BookingLines.h"
#include "features/exam_booking/BookingRoad.h"
#include "features/exam_booking/CancelExamController.h"
#include "features/exam_booking/ExamManager.h"
#include "features/exam_info/exam_info.h"
#include "features/regions/regions.h"
#include "platform/ImageView.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/Business.h"
#include "ui/Buttons.h"
#include "ui/CljyXzViewController.h"
#include "ui/Colors.h"
#include "ui/DesignScale.h"
#include "ui/FormRows.h"
#include "ui/Markup.h"
#include "ui/SubmittedHeader.h"
#include "ui/Text.h"
#include "ui/UIPresentModalViewController.h"

namespace {

/// A few buttons side by side.
class ButtonsRow : public TableCell
{
public:
    ButtonsRow() { setSelectionStyle(SelectionStyle::None); }

    void addButton(const QString &title, const char *picture, const QColor &color, std::function<void()> action)
    {
        const auto button = blueButton({}, title, std::move(action));
        button->setFont(systemFont(14));
        button->setImage(Image::named(picture));
        button->setBackgroundColor(color);
        contentView()->addSubview(button);
    }
    QSizeF sizeThatFits(const QSizeF &available) const override
    {
        return {available.width(), buttonSize(available.width()).height() + 2 * gap};
    }

protected:
    void layoutSubviews() override
    {
        TableCell::layoutSubviews();
        for (qreal left = gap; const auto &button : contentView()->subviews()) {
            button->setFrame({QPointF(left, gap), buttonSize(width())});
            left += button->width() + gap;
        }
    }

private:
    static constexpr qreal gap = 10;
    static QSizeF buttonSize(qreal width) { return QSizeF(8, 3) * (width - 4 * gap) / 24; }
};

std::shared_ptr<TableCell> headRow(const ExamResult &booked)
{
    const bool isBooked = booked.bs == ExamResult::Booked;
    auto row = make<ValueRow>(dayString(filterValidStr(isBooked ? booked.yyrq : booked.sqsj)),
                              isBooked ? QString() : "提交成功");
    if (isBooked)
        row->setAccessoryView(imageLabel({0, 0, 90, 30}, Image::named("applySuccess"), "预约成功"));
    return row;
}

std::shared_ptr<TableCell> footRow(const QString &title, const QColor &color)
{
    auto row = make<TableCell>();
    row->textLabel()->setFont(systemFont(15));
    row->textLabel()->setAlignment(Qt::AlignHCenter);
    row->textLabel()->setTextColor(color);
    row->textLabel()->setText(title);
    return row;
}

std::shared_ptr<View> headerOf(const QList<ExamResult> &bookings, qreal width)
{
    if (bookings.isEmpty())
        return make<SubmittedHeader>(width, "您目前没有考试预约");
    if (bookings.size() > 1)
        return make<SubmittedHeader>(width, "预约结果");
    const ExamResult &only = bookings.first();
    if (only.bs == ExamResult::Booked)
        return make<SubmittedHeader>(width, "预约考试成功", "请按时参加考试,祝您考试顺利");
    return make<SubmittedHeader>(width, filterValidStr(only.kskmmc) + "申请已提交");
}

} // namespace

ATAUTOSucceedViewController::ATAUTOSucceedViewController(ExamModel booking) : applyTestM_(std::move(booking))
{
    setTitle("考试预约");
}

void ATAUTOSucceedViewController::back()
{
    navigationController()->popToRoot();
}

void ATAUTOSucceedViewController::viewDidLoad()
{
    form_ = add<Form>(view()->bounds());
    form_->onRefresh([this] { reload(); });
    NotificationCenter::shared().observe(weak_from_this(), "kReloadExamBookings", [this](auto &) { reload(); });
    show();
}

void ATAUTOSucceedViewController::reload()
{
    const auto renew = [this](const Reply<ExamCheckResultData> &reply) {
        form_->endRefresh();
        if (!reply.ok())
            return makeToast(reply.message);
        applyTestM_.examCheckResultData = reply.data;
        show();
    };
    ExamManager::shared().examInitCheck(applyTestM_, whileNewest(checks_, renew));
}

void ATAUTOSucceedViewController::show()
{
    const ExamCheckResultData &check = applyTestM_.examCheckResultData;
    std::vector<FormSection> cards;
    for (const ExamResult &booked : check.yyResult)
        cards.push_back(card(booked));
    form_->setHeader(headerOf(check.yyResult, form_->width()));
    form_->setSections(std::move(cards));
    form_->setFooter(nullptr);
    if (check.direction != u"4")
        return;
    const auto further =
        form_->setSubmit("继续预约\n(您还可以继续预约下一个科目)", [this] { openBookingNotice(*this, applyTestM_); });
    further->setFont(systemFont(14));
    further->setMaxLines(2);
}

FormSection ATAUTOSucceedViewController::card(const ExamResult &booked)
{
    const auto buttons = make<ButtonsRow>();
    buttons->addButton("考试导航", "gps", qiroBlueColor(), [=, this] { showSites(booked); });
    FormSection card{.rows = {headRow(booked), linesRow(bookingLines(booked)), buttons}};
    if (booked.bs == ExamResult::Booked) {
        buttons->addButton("二维码", "qr", 0x22a52f, [=, this] { showVoucher(booked); });
        return card;
    }
    buttons->addButton("注意事项", "attention", orangeColor(), [=, this] { showAttention(booked); });
    const auto foot =
        booked.canBeCancelled() ? footRow("取消预约", qiroBlueColor()) : footRow("业务受理中", midBlackColor());
    if (booked.canBeCancelled())
        foot->onTap([=, this] { cancel(booked); });
    else
        foot->setSelectionStyle(SelectionStyle::None);
    card.rows.push_back(foot);
    return card;
}

void ATAUTOSucceedViewController::showSites(const ExamResult &booked)
{
    const auto show = [this, title = booked.isByArea() ? "考试网点" : QString()](const QList<ServiceMapData> &sites) {
        const QList<DirectoryModel> places = placesOf(sites);
        if (places.isEmpty())
            makeToast("暂无数据");
        else if (places.size() == 1)
            openPlace(*this, places.first(), SiteKind::Exam, title);
        else
            openPlaces(*this, places, SiteKind::Exam, title);
    };
    findExamSites({.kskm = booked.kskm,
                   .ksdd = booked.ksdd,
                   .ksqy = booked.ksqy,
                   .yyfs = booked.yyfs,
                   .bs = booked.bs,
                   .yyfzjg = booked.yyfzjg},
                  awaited(show));
}

void ATAUTOSucceedViewController::showVoucher(const ExamResult &booked)
{
    ExamManager::shared().getPingzbook(booked.lsh, booked.kskm, awaited([](const Picture &code) {
                                           const qreal side = DesignScale::ofScreen().x(200);
                                           const auto picture =
                                               make<ImageView>(QRectF(0, 0, side, side), Image(code.image));
                                           picture->setContentMode(ContentMode::AspectFit);
                                           showWithContentView(picture);
                                       }));
}

void ATAUTOSucceedViewController::showAttention(const ExamResult &booked)
{
    const BusinessStyle style =
        booked.bs == ExamResult::OutOfTown ? BusinessStyle::OutOfTownExamBooking : BusinessStyle::ExamBooking;
    const BusinessNotesModel notes{.fzjg = booked.office(), .gnid = businessOf(style).gnid, .tzlx = "2"};
    BusinessNotes::shared().getBusinessNotes(notes, {}, awaited([](const BusinessNotesModel &answer) {
                                                 const QString text = plainText(textRuns(filterWebString(answer.hdnr)));
                                                 if (isValid(text))
                                                     showAlert({.text = text});
                                             }));
}

void ATAUTOSucceedViewController::cancel(const ExamResult &booked)
{
    const auto showNotice = [=, this] {
        open(make<CljyXzViewController>(
            BusinessNotice{.businessStyle = BusinessStyle::ExamCancellation,
                           .fzjg = booked.office(),
                           .agreed = [=](auto &notice) { notice.open(make<CancelExamController>(booked)); },
                           .gnid = booked.cancellation()}));
    };
    ExamManager::shared().cancelApplyExam(booked, applyTestM_.fzjg(), awaited(showNotice));
}
