#include "features/exam_info/PlanFilterController.h"

#include "platform/Switch.h"
#include "ui/ChoiceListController.h"
#include "ui/Dates.h"
#include "ui/Text.h"

static const QString allSitesText = "全部";

PlanFilterController::PlanFilterController(ExamPlanModel model, Confirmed confirmed)
    : CityFilterController("所在城市", "选择省份"), planModel_(std::move(model)), confirmed_(std::move(confirmed))
{
}

void PlanFilterController::viewDidLoad()
{
    CityFilterController::viewDidLoad();
    const auto row = [this](const QString &title, void (PlanFilterController::*choose)()) {
        auto made = make<ValueRow>(title);
        made->onChoose([=, this] { (this->*choose)(); });
        return made;
    };
    subject_ = row("考试科目", &PlanFilterController::chooseSubject);
    site_ = row("考试场地", &PlanFilterController::chooseSite);
    dates_ = row("考试日期", &PlanFilterController::chooseDates);
    class_ = row("准驾车型", &PlanFilterController::chooseClass);

    bookable_ = make<TitledRow>("正在预约");
    const auto turn = make<Switch>(QPointF(), planModel_.bookable);
    turn->onChange([this](bool on) { planModel_.bookable = on; });
    bookable_->setAccessoryView(turn);
    showChoices();
}

void PlanFilterController::showChoices()
{
    const ExamPlanModel &model = planModel_;
    city_->setValue(validOr(model.place.csmc, "请选择"));
    subject_->setValue(model.subject().kskmmc);
    site_->setValue(model.kcIndex == ExamPlanModel::allSites ? allSitesText : model.site().kcmc);
    dates_->setValue(dateToDefaultStr(model.dates.first) + "至" + dateToDefaultStr(model.dates.last));
    class_->setValue(model.kscx);
    std::vector<std::shared_ptr<TableCell>> choices = {city_, subject_, site_, dates_};
    if (model.kmKcListResult.isEmpty())
        choices = {city_, dates_};
    if (model.dependsOnClass())
        choices.push_back(class_);
    form_->setSections({{.rows = choices}, {.rows = {bookable_}}});
}

/// The city changes together with its subjects. Without them the filter stays with the last one.
void PlanFilterController::cityChosen(const ProcityResultDataProvCity &place)
{
    const auto subjectsArrived = [=, this](const YygetKmKcListResultData &subjects) {
        planModel_.place = place;
        planModel_.setSubjects({.kskms = subjects.kskms, .mrkm = {}});
        showChoices();
    };
    ExamPlanManager::shared().getKmAndKcList(place, planModel_.isYd, awaited(subjectsArrived));
}

void PlanFilterController::chooseSubject()
{
    QStringList names;
    for (const auto &subject : planModel_.kmKcListResult)
        names << subject.kskmmc;
    open(make<ChoiceListController>(
        ChoiceList{.title = "考试科目", .texts = names, .current = subject_->value(), .chosen = [this](int index) {
                       planModel_.kmIndex = index;
                       planModel_.kcIndex = ExamPlanModel::allSites;
                       showChoices();
                   }}));
}

void PlanFilterController::chooseSite()
{
    QStringList names = {allSitesText};
    for (const auto &site : planModel_.subject().kcs)
        names << site.kcmc;
    open(make<ChoiceListController>(ChoiceList{.title = "考试场地",
                                               .texts = names,
                                               .current = site_->value(),
                                               .chosen =
                                                   [this](int index) {
                                                       planModel_.kcIndex = index - 1;
                                                       showChoices();
                                                   },
                                               .header = "选择考试场地"}));
}

void PlanFilterController::chooseDates()
{
    const auto chosen = [this](const DateRange &dates) {
        planModel_.dates = dates;
        showChoices();
    };
    open(make<DateRangeController>("考试时间", planModel_.dates, chosen,
                                   DateRangeTexts{.row = "考试日期", .confirm = "确认"}));
}

void PlanFilterController::chooseClass()
{
    static const QStringList classes = {"A1", "A2", "A3", "B1", "B2", "C1", "C2"};
    open(make<ChoiceListController>(
        ChoiceList{.title = "准驾车型", .texts = classes, .current = planModel_.kscx, .chosen = [this](int index) {
                       planModel_.kscx = classes[index];
                       showChoices();
                   }}));
}
