#include "features/exam_info/ExamPlace.h"

#include "features/regions/regions.h"
#include "ui/BaseViewController.h"

ExamPlace ExamPlace::own()
{
    const SecurityAuth &session = SecurityAuth::shared();
    if (session.loginFlag)
        return {.fzjg = session.userinfo.userinfo.fzjg, .city = session.registerLocation, .host = {}};
    return {.fzjg = LocalCitySelection::fzjg(), .city = LocalCitySelection::city(), .host = LocalCitySelection::url()};
}

void chooseExamPlace(BaseViewController &from, std::function<void(const ExamPlace &)> chosen)
{
    const auto region = [chosen](const ProcityResultDataProvCity &city) {
        chosen({.fzjg = city.fzjg, .city = city.csmc, .host = city.ym});
    };
    from.open(makeProvinceViewController({.chosen = from.whileOpen(region),
                                          .registered = from.whileOpen([chosen] { chosen(ExamPlace::own()); }),
                                          .title = "选择省份"}));
}
