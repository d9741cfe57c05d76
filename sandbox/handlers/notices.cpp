#include "sandbox/Handler.h"

namespace sandbox {

static const QString ofPapers = "牌证由邮政寄递的，签收时请核对收件人姓名。",
                     ofExams = "考试当日请携带本人身份证明原件，提前半小时到场签到。";

// Booked or cancelled, at home or out of town.
static bool isAboutExams(const Call &call)
{
    static const QStringList functions = {"2015", "2016", "2021", "2022"};
    return functions.contains(json::text(call.ticket["gnid"]));
}

static QString notice(const QString &heading, const QString &last)
{
    return QString("<html><head><meta name='viewport' content='width=device-width'></head>"
                   "<body style='font: 15px/1.7 sans-serif; color: #333; margin: 16px'><h3>%1</h3>"
                   "<p>一、办理人应当如实填写各项信息，并对其真实性负责。</p>"
                   "<p>二、提交申请后，请在三日内关注办理进度和短信通知。</p>"
                   "<p>三、%2</p></body></html>")
        .arg(heading, last);
}

static QString afterwards(const Call &call)
{
    if (json::text(call.ticket["gnid"]) == u"1007")
        return "1.请牢记您的预约信息，若预约日期不能正常前往，请于预约日期开始前24小时取消预约。<br/>"
               "2.预约未按期检验，系统将记录黑名单，影响其他业务办理。";
    if (isAboutExams(call))
        return "1.预约结果以短信通知，也可在“考试预约”中查看。<br/>"
               "2.不能按时参加考试的，请<font color=red>提前取消预约</font>。<br/>3." +
               ofExams;
    return "1.申请由<font color=red>车辆管理所</font>在三个工作日内审核，结果以短信通知。<br/>"
           "2.自取的牌证请于三十日内凭本人身份证明领取。<br/>"
           "3.邮寄的牌证签收时请核对收件人姓名。";
}

static Answer aroundBusiness(Call &call)
{
    if (call.text("tzlx") == u"2")
        return QJsonObject{{"hdnr", afterwards(call)}};
    const QString heading = call.text("fzjg").toHtmlEscaped() + "交通管理部门提示";
    return QJsonObject{
        {"hdnr", notice(heading, isAboutExams(call) ? ofExams : ofPapers).replace('<', "&lt;").replace('>', "&gt;")}};
}

static Answer beforeRegistration(Call &)
{
    return QJsonObject{{"html", notice("用户注册须知", ofPapers)}};
}

static const Handler handlers[] = {
    {"/process/businotice", aroundBusiness},
    {"/user/geterrmsg", beforeRegistration, Access::Open},
};

} // namespace sandbox
