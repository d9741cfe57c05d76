#include "features/progress/StepAction.h"

#include "features/exam_booking/exam_booking.h"
#include "features/plate_choice/plate_choice.h"
#include "features/progress/AcceptCertificateController.h"
#include "features/progress/BusinessProgressManger.h"
#include "features/progress/CheckReceiptController.h"
#include "features/progress/MailProgressController.h"
#include "features/regions/regions.h"
#include "ui/Text.h"

namespace {

using Model = BusinessProgressDetailModel;

template<class Screen>
void openDocument(BaseViewController &from, const Model &model)
{
    from.open(make<Screen>(model));
}

void openStation(BaseViewController &from, const Model &model)
{
    const auto show = [&from](const DirectoryModel &station) { openPlace(from, station, SiteKind::PickUp); };
    BusinessProgressManger::shared().fetchStationDetail(model, from.awaited(show));
}

void openBooking(BaseViewController &from, const Model &model)
{
    openExamVoucher(from, {.lsh = model.pro.lsh,
                           .kskm = model.pro.by1,
                           .fzjg = model.filed.fzjg,
                           .businessType = model.filed.businessType});
}

void openPlate(BaseViewController &from, const Model &model)
{
    if (model.pro.hphm.size() < 2 || !isValid(model.pro.fzjg))
        return from.makeToast("选号结果数据异常");
    openPlateCertificate(from, model.filed.fzjg);
}

/// Where an action stands, and for which applications.
struct Rule
{
    StepAction action;
    QStringList businesses; // function ids; empty for all
    QString letter;         // of the step that offers it, once that is reached; empty for the current one
    QString delivery = {};  // by post "1", picked up "0", or either
    QString GetProcessResultDataPro::*needed = nullptr;
    bool onlyWhenDone = false;
    bool whereUnderWay = false; // while that step is the current one, at the row that says so
};

/// The first one that fits a step counts.
const std::vector<Rule> &rules()
{
    static const StepAction certificate{"受理凭证", openDocument<AcceptCertificateController>},
        receipt{"查看回执", openDocument<CheckReceiptController>}, booking{"查看凭证", openBooking},
        plate{"查看凭证", openPlate}, station{"查看网点", openStation},
        mail{"查看物流", openDocument<MailProgressController>};
    static const QStringList replacements = {"2001", "2002", "2003", "2013", "1002",
                                             "1004", "1005", "1012", "1014", "1001"},
                             putOff = {"2004", "2012", "2006"};
    static const std::vector<Rule> all = {
        {certificate, replacements, "B", "0", &GetProcessResultDataPro::lsh},
        {.action = receipt, .businesses = putOff, .onlyWhenDone = true},
        {.action = booking, .businesses = {"2016"}, .letter = "G", .onlyWhenDone = true},
        {.action = plate, .businesses = {"1001"}, .letter = "1", .whereUnderWay = true},
        {station, {}, "H", "0"},
        {mail, {}, "F", "1", &GetProcessResultDataPro::kddh},
    };
    return all;
}

bool isFor(const Rule &rule, const GetProcessResultDataPro &pro)
{
    const QString delivery = QString::number(integerValue(pro.sfyj));
    return (rule.businesses.isEmpty() || rule.businesses.contains(pro.gnid)) &&
           (rule.delivery.isEmpty() || rule.delivery == delivery) && (!rule.needed || isValid(pro.*rule.needed)) &&
           (!rule.onlyWhenDone || pro.isDone());
}

bool isAt(const Rule &rule, const Model &model, int step)
{
    const QString &letters = model.pro.ywbz, &currentLetter = model.pro.dqbz;
    const qsizetype current = currentLetter.isEmpty() ? -1 : letters.indexOf(currentLetter);
    if (rule.whereUnderWay)
        return current >= 0 && currentLetter == rule.letter &&
               model.list.value(step).zt == GetProcessResultDataList::UnderWay;
    return step <= current && step == (rule.letter.isEmpty() ? current : letters.indexOf(rule.letter));
}

} // namespace

const StepAction *actionOf(const Model &model, int step)
{
    if (step == 0 || model.pro.isReturned())
        return nullptr;
    const auto fits = [&](const Rule &rule) { return isFor(rule, model.pro) && isAt(rule, model, step); };
    const auto found = std::ranges::find_if(rules(), fits);
    return found == rules().end() ? nullptr : &found->action;
}
