#include "features/exam_booking/ExamDetailController.h"

#include "features/exam_booking/BookingLines.h"
#include "platform/ImageView.h"
#include "ui/Colors.h"
#include "ui/FitHeight.h"
#include "ui/Form.h"
#include "ui/Text.h"

namespace {

const QString rules =
    "注意事项 :\n"
    "1、凭此证在有效期内携带有效身份证参加考试以备核查;\n"
    "2、考试提前半小时到场签到，如未按时参加考试的，判定此次考试不及格;\n"
    "3、考试期间禁止携带手机或通讯设备进入考场;\n"
    "4、考试期间请遵守考试纪律并服从工作人员安排，如有发现违规行为的，将中止本科目考试，本科目考试成绩作废;\n"
    "5、考试作弊者，当场取消考试资格(已经通过考试的其他科目成绩无效，注销机动车驾驶人申请档案)，并且一年内不得再次申领"
    "机动车驾驶证。";

std::shared_ptr<View> heading(qreal width, const PreaprintResultData &receipt)
{
    auto label = make<Label>(QRectF(0, 0, width, 0),
                             filterValidStr(receipt.yzmc) + '\n' + filterValidStr(receipt.kskm) + "考试预约凭证");
    label->setInsets({15, 15, 15, 0});
    label->setFont(systemFont(17, true));
    label->setAlignment(Qt::AlignHCenter);
    label->setMaxLines(0);
    fitHeight(*label);
    return label;
}

/// The code comes after the rest, or never.
std::shared_ptr<View> footer(qreal width, const QImage &code)
{
    constexpr qreal side = 15, most = 200;
    auto footer = make<View>(QRectF(0, 0, width, 0));
    qreal top = side;
    if (!code.isNull()) {
        const auto picture = footer->add<ImageView>(QRectF((width - most) / 2, top, most, most), Image(code));
        picture->setContentMode(ContentMode::AspectFit);
        top = picture->bottom() + side;
    }
    const auto label = footer->add<Label>(QRectF(side, top, width - 2 * side, 0), rules);
    label->setFont(systemFont(13));
    label->setTextColor(0x808080);
    label->setMaxLines(0);
    fitHeight(*label);
    footer->setHeight(label->bottom() + 20);
    return footer;
}

} // namespace

ExamDetailController::ExamDetailController(ExamVoucher voucher) : voucher_(std::move(voucher))
{
    setTitle("受理凭证");
}

void ExamDetailController::viewDidLoad()
{
    form_ = add<Form>(view()->bounds());
    ExamManager::shared().fetchExamReceipt(voucher_,
                                           awaited([this](const PreaprintResultData &receipt) { show(receipt); }));
}

void ExamDetailController::show(const PreaprintResultData &receipt)
{
    form_->setHeader(heading(form_->width(), receipt));
    form_->setSections({{.rows = {linesRow({{"业务流水号：", receipt.lsh},
                                            {"考生姓名：", receipt.xm},
                                            {"身份证号码：", receipt.sfzmhm},
                                            {"准考证号码：", receipt.zkzmbh},
                                            {"考试车型：", receipt.kscx},
                                            {"考试日期：", receipt.ksrq},
                                            {"考试场地：", receipt.ksdd},
                                            {"考试场次：", receipt.kscc}})}}});
    form_->setFooter(footer(form_->width(), {}));
    ExamManager::shared().fetchExamReceiptPic(voucher_, whileOpen([this](const Reply<Picture> &reply) {
                                                  if (reply.ok())
                                                      form_->setFooter(footer(form_->width(), reply.data.image));
                                              }));
}
