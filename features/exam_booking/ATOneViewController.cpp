#include "features/exam_booking/ATOneViewController.h"

#include "features/exam_booking/CalendarSelectController.h"
#include "features/exam_booking/ExamManager.h"
#include "features/exam_info/exam_info.h"
#include "features/regions/PlaceChooser.h"
#include "platform/NavigationController.h"
#include "platform/Timer.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

namespace {

const QStringList modes = {"考场", "考试区域"}; // by ExamModel::Mode

QList<DirectoryModel> placesOf(const QList<ExamSite> &sites)
{
    QList<DirectoryModel> places;
    for (const ExamSite &site : sites)
        places << DirectoryModel::of(
            {.wddm = site.kcdddh, .wdmc = site.kcmc, .lxdz = site.lxdz, .lxdh = site.lxdh, .gps = site.gps});
    return places;
}

QList<PlaceChoice> choicesOf(const ExamSitesInfoData &subject, ExamModel::Mode mode)
{
    QList<PlaceChoice> choices;
    if (mode == ExamModel::ByArea)
        for (const ExamArea &area : subject.ksqylist)
            choices << PlaceChoice{.code = area.ksqy, .name = area.ksqymc, .places = placesOf(area.sites)};
    else
        for (const DirectoryModel &site : placesOf(subject.ksddlist))
            choices << PlaceChoice{.code = site.code, .places = {site}};
    return choices;
}

} // namespace

ATOneViewController::ATOneViewController(ExamModel booking) : applyTestM_(std::move(booking))
{
    setTitle("考试预约");
    navigationItem().right = {barButton("计划公布", [this] { openExamPlans(*this, applyTestM_.isYDYY); })};
}

void ATOneViewController::viewDidLoad()
{
    const ExamSitesResultData &sites = applyTestM_.examSitesResultData;
    subject_ = make<ValueRow>("预约科目");
    mode_ = make<ValueRow>("考试方式");
    place_ = make<ValueRow>();
    dates_ = make<ValueRow>("预约日期", sites.time.text());

    QStringList subjects;
    for (const ExamSitesInfoData &info : sites.ksddinfos)
        subjects << info.sysCodeVo.dmsm1;
    const auto take = [this](int index) {
        if (index != applyTestM_.selectKskmIndex)
            chooseSubject(index);
    };
    if (subjects.size() > 1)
        subject_->offer(subjects, take, "考试科目");
    if (sites.sfxzksdd == u"3")
        mode_->offer(modes, [this](int mode) {
            applyTestM_.ksfsIndex = ExamModel::Mode(mode);
            applyTestM_.choosePlace(0);
            show();
        });
    place_->onChoose([this] { choosePlace(); });

    form_ = add<Form>(view()->bounds());
    FormSection rows{.rows = {subject_, mode_, place_}};
    if (!applyTestM_.isYDYY)
        rows.rows.push_back(dates_);
    form_->setSections({rows});
    form_->setSubmit("下一步", [this] { next(); });
    chooseSubject(0);
}

void ATOneViewController::chooseSubject(int index)
{
    const QString &rule = applyTestM_.examSitesResultData.sfxzksdd;
    applyTestM_.selectKskmIndex = index;
    applyTestM_.ksfsIndex = rule == u"2" ? ExamModel::ByArea : ExamModel::BySite;
    applyTestM_.choosePlace(applyTestM_.kcddIndex);
    show();
}

void ATOneViewController::choosePlace()
{
    const bool isByArea = applyTestM_.ksfsIndex == ExamModel::ByArea;
    const QList<PlaceChoice> choices = choicesOf(applyTestM_.subject(), applyTestM_.ksfsIndex);
    const auto take = [=, this](const PlaceChoice &choice) {
        const int index = int(std::ranges::find(choices, choice.code, &PlaceChoice::code) - choices.begin());
        if (!isByArea)
            applyTestM_.kcddIndex = index;
        applyTestM_.choosePlace(index);
        show();
    };
    ::choosePlace(*this, {.title = isByArea ? "考试区域" : "考试场地",
                          .kind = SiteKind::Exam,
                          .nothing = "暂无数据",
                          .mapTitle = isByArea ? QString() : "考试场地",
                          .find =
                              [choices](const auto &, const Answer<QList<PlaceChoice>> &answer) {
                                  runLater(0, [=] { answer({.data = choices, .codeIndex = ResultCodeList::Success}); });
                              },
                          .chosen = whileOpen(take),
                          .current = isByArea ? applyTestM_.ksqydm : applyTestM_.ksdd});
}

void ATOneViewController::show()
{
    static const QStringList rules = {"1", "2", "3"};
    const bool isModeKnown = rules.contains(applyTestM_.examSitesResultData.sfxzksdd);
    subject_->setValue(applyTestM_.subject().sysCodeVo.dmsm1);
    mode_->setValue(isModeKnown ? modes[applyTestM_.ksfsIndex] : QString());
    place_->setTitle(applyTestM_.ksfsIndex == ExamModel::ByArea ? "考试区域" : "考试场地");
    place_->setValue(applyTestM_.placeName());
    form_->update();
}

void ATOneViewController::next()
{
    std::vector<std::pair<ValueRow *, const char *>> needed = {
        {subject_.get(), "请先选择预约科目"}, {mode_.get(), "请先选择考试方式"}, {place_.get(), "请先选择考试场地"}};
    if (!applyTestM_.isYDYY)
        needed.emplace_back(dates_.get(), "请先选择预约日期");
    for (const auto &[row, missing] : needed)
        if (!isValid(row->value()))
            return makeToast(missing);
    ExamManager::shared().getApplyExaminationRoom(applyTestM_, awaited([this](const ExamCalendarResultData &calendar) {
                                                      ExamModel booking = applyTestM_;
                                                      booking.examCalendarResultData = calendar;
                                                      open(make<CalendarSelectController>(booking));
                                                  }));
}
