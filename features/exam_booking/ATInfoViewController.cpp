#include "features/exam_booking/ATInfoViewController.h"

#include "features/exam_booking/ATOneViewController.h"
#include "features/exam_booking/ExamManager.h"
#include "platform/NavigationController.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Text.h"

ATInfoViewController::ATInfoViewController(ExamModel booking) : applyTestM_(std::move(booking))
{
    setTitle("确认信息");
}

void ATInfoViewController::back()
{
    navigationController()->popToRoot();
}

void ATInfoViewController::viewDidLoad()
{
    const ExamConfirmResultData &learner = applyTestM_.examConfirmResultData;
    const auto form = add<Form>(view()->bounds());
    form->setSections(
        {{.rows = {make<ValueRow>("姓名", learner.xm), make<ValueRow>("证件名称", learner.sfzmmc),
                   make<ValueRow>("证件号码", hideSFZMSubString(learner.sfzmhm)),
                   make<ValueRow>("手机号码", learner.sjhm), make<ValueRow>("申请准驾车型", learner.licenceClass()),
                   make<ValueRow>("考试原因", learner.ksyy)}}});
    form->setSubmit("下一步", [this] { next(); });
}

void ATInfoViewController::next()
{
    ExamManager::shared().examGetSites(applyTestM_, awaited([this](const ExamSitesResultData &sites) {
                                           if (sites.ksddinfos.isEmpty())
                                               return makeToast("考试科目信息为空");
                                           ExamModel booking = applyTestM_;
                                           booking.examSitesResultData = sites;
                                           open(make<ATOneViewController>(booking));
                                       }));
}
