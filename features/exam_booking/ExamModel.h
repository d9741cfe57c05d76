#pragma once

#include "features/exam_booking/ExamRecords.h"

/// A booking on its way from screen to screen. Each has a copy, adds what it learns, and hands that on: whoever goes
/// back finds what he had chosen there.
struct ExamModel
{
    enum Mode { BySite, ByArea };

    ExamCheckCityListData examCityListResultData;
    bool isYDYY = false; // out of town
    ExamCheckResultData examCheckResultData;
    ExamConfirmResultData examConfirmResultData;
    ExamSitesResultData examSitesResultData;

    int selectKskmIndex = 0; // the subject, among the ksddinfos
    Mode ksfsIndex = BySite;
    QString ksdd, ksccDescription; // the site's code and name, or
    QString ksqydm, ksqymc;        // those of the area
    int kcddIndex = 0;             // where the site that was picked last stands in its list

    ExamCalendarResultData examCalendarResultData;
    QString yyfs = "1";                // "1" the learner chooses sessions, "0" the system arranges one
    QList<ExamTable> ykrqAndksccArray; // the chosen ones, by day

    QString fzjg() const { return examCheckResultData.fzjg; }
    ExamSitesInfoData subject() const { return examSitesResultData.ksddinfos.value(selectKskmIndex); }
    QString placeName() const { return ksfsIndex == ByArea ? ksqymc : ksccDescription; }
    /// Takes the site or the area that stands there in the subject's list; none where nothing does.
    void choosePlace(int index)
    {
        const ExamSite site = ksfsIndex == BySite ? subject().ksddlist.value(index) : ExamSite();
        const ExamArea area = ksfsIndex == ByArea ? subject().ksqylist.value(index) : ExamArea();
        ksdd = site.kcdddh;
        ksccDescription = site.kcmc;
        ksqydm = area.ksqy;
        ksqymc = area.ksqymc;
    }
};
