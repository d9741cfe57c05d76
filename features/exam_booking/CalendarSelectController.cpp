#include "features/exam_booking/CalendarSelectController.h"

#include "features/exam_booking/ATAUTOQrxxViewController.h"
#include "features/exam_booking/YYChooseVew.h"
#include "ui/Alert.h"
#include "ui/Colors.h"
#include "ui/Dates.h"
#include "ui/FormRows.h"
#include "ui/RadioButtons.h"
#include "ui/Text.h"

namespace {

const QString arrangedBySystem = "0", chosenByLearner = "1";

/// A row as high as the view that fills it.
class ViewRow : public TableCell
{
public:
    explicit ViewRow(std::shared_ptr<View> view) : view_(std::move(view))
    {
        setSelectionStyle(SelectionStyle::None);
        contentView()->addSubview(view_);
    }
    QSizeF sizeThatFits(const QSizeF &available) const override { return {available.width(), view_->height()}; }

private:
    const std::shared_ptr<View> view_;
};

std::shared_ptr<TableCell> textRow(const QString &text = {})
{
    auto row = make<TableCell>();
    row->setSelectionStyle(SelectionStyle::None);
    row->textLabel()->setFont(systemFont(14));
    row->textLabel()->setTextColor(darkBlackColor());
    row->textLabel()->setMaxLines(0);
    row->textLabel()->setText(text);
    return row;
}

} // namespace

CalendarSelectController::CalendarSelectController(ExamModel booking) : applyTestM_(std::move(booking))
{
    setTitle("选择日期和场次");
    setBackToHome(true);
}

void CalendarSelectController::viewDidLoad()
{
    const ExamSitesTime &time = applyTestM_.examSitesResultData.time;
    form_ = add<Form>(view()->bounds());
    mode_ = modeRow();
    calendar_ = calendarRow();
    result_ = textRow();
    arranged_ = textRow(QString("系统根据您选择的考试日期（%1到%2）及您的优先级排名，随机分配符合条件的考试计划。")
                            .arg(time.mintime, time.maxtime));
    form_->setSubmit(
        "下一步", [this] { next(); }, applyTestM_.isYDYY ? QString() : ranking());
    showChosen();
    choose(chosenByLearner);
}

std::shared_ptr<TableCell> CalendarSelectController::modeRow()
{
    QStringList modes = {"自主选择"};
    if (!applyTestM_.isYDYY)
        modes << "系统安排";
    const auto buttons =
        make<RadioButtons>(QRectF(0, 0, 100 * qreal(modes.size()), 44), modes, 0, qiroBlueColor(), Qt::black);
    buttons->onChoose([this](int mode) { choose(mode == 0 ? chosenByLearner : arrangedBySystem); });
    auto row = make<TitledRow>("预约方式");
    row->setAccessoryView(buttons);
    return row;
}

std::shared_ptr<TableCell> CalendarSelectController::calendarRow()
{
    QList<QDate> days, open;
    for (const ExamTable &day : applyTestM_.examCalendarResultData.ksccTable) {
        days << dateSimpleFromString(day.ksrq);
        if (!day.grids.isEmpty())
            open << days.last();
    }
    if (days.isEmpty())
        return make<ValueRow>("暂无可预约的考试日期");
    months_ = make<CalendarMonths>(QPointF(), form_->width(), days, true);
    months_->setUsableByArr(open);
    months_->onTappedOnDate([this](const QDate &day, bool) { chooseSessions(dateToDefaultStr(day)); });
    return make<ViewRow>(months_);
}

QString CalendarSelectController::ranking() const
{
    const ExamCalendarResultData &calendar = applyTestM_.examCalendarResultData;
    return QString("您的总排序号：%1（系统考试前%2天按所有申请人的总排序号先后自动进行预约并公告）。")
        .arg(calendar.sortingNum, validOr(calendar.beforeTime, "1"));
}

/// Sessions that were chosen stay, for whoever comes back to them.
void CalendarSelectController::choose(const QString &yyfs)
{
    applyTestM_.yyfs = yyfs;
    if (yyfs == chosenByLearner)
        form_->setSections({{.rows = {mode_}}, {.rows = {calendar_, result_}}});
    else
        form_->setSections({{.rows = {mode_}}, {.rows = {arranged_}}});
}

void CalendarSelectController::chooseSessions(const QString &day)
{
    const QList<ExamTable> &days = applyTestM_.examCalendarResultData.ksccTable;
    const auto plan = std::ranges::find(days, day, &ExamTable::ksrq);
    if (plan == days.end())
        return;
    months_->setSelectCurrentDate(true);
    const auto sessions = make<YYChooseVew>(plan->grids, chosen_.value(day));
    const auto take = [this, day, sessions = sessions.get()](int) {
        chosen_[day] = sessions->getSelectItemArr();
        if (chosen_[day].isEmpty())
            chosen_.remove(day);
        showChosen();
    };
    const auto closed = [this, day] { months_->setSelectCurrentDate(chosen_.contains(day)); };
    showAlert({.title = "场次选择", .content = sessions, .answer = whileOpen(take), .closed = whileOpen(closed)});
}

void CalendarSelectController::showChosen()
{
    std::vector<TextRun> runs = {{.text = "已选择："}};
    for (const auto &[day, sessions] : chosen_.asKeyValueRange()) {
        QStringList names;
        for (const ksccData &session : sessions)
            names << session.ksccMc;
        runs.push_back({.text = "\n  " + day + "  " + names.join("、"), .color = qiroBlueColor()});
    }
    result_->textLabel()->setRuns(std::move(runs));
    form_->update();
}

void CalendarSelectController::next()
{
    applyTestM_.ykrqAndksccArray.clear();
    qsizetype total = 0;
    for (const auto &[day, sessions] : chosen_.asKeyValueRange()) {
        applyTestM_.ykrqAndksccArray << ExamTable{day, sessions};
        total += sessions.size();
    }
    const int most = applyTestM_.examCalendarResultData.maxyycc;
    if (applyTestM_.yyfs == chosenByLearner && total > most)
        return makeToast(QString("预约场次不得超过%1场").arg(most));
    if (applyTestM_.yyfs == chosenByLearner && total == 0)
        return makeToast("请至少选择一个考试场次");
    open(make<ATAUTOQrxxViewController>(applyTestM_));
}
