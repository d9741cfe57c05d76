#pragma once

#include "core/BaseManager.h"
#include "features/exam_booking/ExamModel.h"

/// What an evaluation says about one exam.
struct PingjiaModel
{
    QString wwlsh; // the booking's online serial number
    QString myd;   // satisfaction: "1" to "5" stars
    QString pjyj;  // the comment
};
BOOST_DESCRIBE_STRUCT(PingjiaModel, (), (wwlsh, myd, pjyj))

/// A booking's voucher, as the learner takes it to the exam.
struct PreaprintResultData
{
    QString yzmc, kskm; // its heading, and the subject's name
    QString lsh, xm, sfzmhm, zkzmbh, kscx, ksrq, ksdd, kscc;
};
BOOST_DESCRIBE_STRUCT(PreaprintResultData, (), (yzmc, kskm, lsh, xm, sfzmhm, zkzmbh, kscx, ksrq, ksdd, kscc))

struct ExamVoucher;

/// Driving tests: booked at home or, where the model says so, out of town. The platform remembers from the check which
/// city an out-of-town booking is for, so the requests of one booking go out in the order in which they stand here.
class ExamManager : public BaseManager<ExamManager>
{
public:
    /// Where somebody may book, and what he has to evaluate before.
    void getKSYYCityList(Answer<ExamCheckCityListData> result);
    /// Whether he may book, and what he has booked: at home, or in the city of the booking's office.
    void examInitCheck(const ExamModel &booking, Answer<ExamCheckResultData> result);
    void examApplyConfirm(const ExamModel &booking, Answer<ExamConfirmResultData> result);
    void examGetSites(const ExamModel &booking, Answer<ExamSitesResultData> result);
    /// The days and sessions at the chosen place.
    void getApplyExaminationRoom(const ExamModel &booking, Answer<ExamCalendarResultData> result);
    void saveApplyTestStation(const ExamModel &booking, const QString &code, Answer<Nothing> result);

    /// Whether a booking can be cancelled. `fzjg` is the office of the check that listed it.
    void cancelApplyExam(const ExamResult &booked, const QString &fzjg, Answer<Nothing> result);
    void cancelExamSave(const ExamResult &booked, const QString &code, Answer<Nothing> result);

    void pingjia(const QList<PingjiaModel> &evaluations, Answer<Nothing> result);

    /// The code of a booked test: of the booking with this serial number, for this subject.
    void getPingzbook(const QString &lsh, const QString &kskm, Answer<Picture> result);
    void fetchExamReceipt(const ExamVoucher &voucher, Answer<PreaprintResultData> result);
    void fetchExamReceiptPic(const ExamVoucher &voucher, Answer<Picture> result);
};
