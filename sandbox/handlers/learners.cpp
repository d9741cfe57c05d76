#include "sandbox/Learners.h"

#include "sandbox/Drawings.h"
#include "sandbox/Handler.h"
#include "sandbox/World.h"

#include <QtGui/QPainter>

// Learner's permits and signs.
namespace sandbox {

namespace {

const QString learner = "320106198511234023";
const QString permitCode = "2016#320100240001688", signCode = "2017#320100240000521";

QImage paper(const QString &title, const QString &code)
{
    QImage image(750, 1206, QImage::Format_RGB32);
    image.fill(QColor(0x8c7660));
    QPainter painter(&image);
    painter.fillRect(60, 300, 630, 620, Qt::white);
    QFont font;
    font.setPixelSize(44);
    painter.setFont(font);
    painter.drawText(QRect(60, 310, 630, 80), Qt::AlignCenter, title);
    const QImage modules = codePicture(code, 400);
    painter.drawImage((image.width() - modules.width()) / 2, (image.height() - modules.height()) / 2, modules);
    return image;
}

QJsonObject permit(const Call &call)
{
    const QJsonObject card{
        {"bh_key", "证明编号："},
        {"xh", "320100240001688"},
        {"xm_key", "姓名"},
        {"xm", "李小雨"},
        {"xb_key", "性别"},
        {"xb", "女"},
        {"csrq_key", "出生日期"},
        {"csrq", "1985-11-23"},
        {"sfzmhm_key", "身份证明号码"},
        {"sfzmhm", learner},
        {"zjcxdh_key", "准驾车型代号"},
        {"zjcx", "D"},
        {"yxqqsrq_key", "有效期起始"},
        {"yxqs", day(-60)},
        {"yxqjzrq_key", "有效期截止"},
        {"yxqz", day(1035)},
        {"zpurl", QString("http://%1/app/learner/photo").arg(call.host)},
    };
    return {{"examcard", card},
            {"tsxx1", "温馨提示"},
            {"tsxx",
             "学习驾驶证明仅供学习驾驶时使用。在道路上学习驾驶，应当按照公安机关交通管理部门指定的路线、时间进行。"}};
}

QJsonObject sign()
{
    return {{"xh", "320100240000521"},
            {"zxryxm", "赵明月"},
            {"zxrysfzmhm", "320102199201011237"},
            {"zdryxm", "李小雨"},
            {"zdryjszh", learner},
            {"zxychphm", "苏A8Q66D"},
            {"clsbdh", "LSVAA2185E2123456"},
            {"qfjgmc", "南京市公安局交通管理局车辆管理所"},
            {"ccqfrq", day(-30)},
            {"yxqz", day(335)}};
}

Answer permitOf(const QString &user, const Call &call)
{
    return user == learner ? Answer(permit(call)) : refused("没有查询到学习驾驶证明");
}

} // namespace

QImage permitOnPaper()
{
    return paper("学习驾驶证明", permitCode);
}

QImage signOnPaper()
{
    return paper("学车专用标识", signCode);
}

static Answer ownPermit(Call &call)
{
    return permitOf(call.user, call);
}

static Answer checkPermit(Call &call)
{
    return permitOf(call.text("sfzmhm"), call);
}

static Answer ownCode(Call &)
{
    return QJsonValue(QString::fromLatin1(png(codePicture(permitCode, 400)).toBase64()));
}

static Answer scanned(Call &call)
{
    const QString code = call.text("ewminfo");
    if (code == permitCode)
        return QJsonObject{{"bz", "0"}, {"result", permit(call)}};
    if (code == signCode)
        return QJsonObject{{"bz", "1"}, {"result", sign()}};
    return refused("无效的二维码");
}

static Answer photo(Call &)
{
    return Answer::file(png(drawPortrait(1)));
}

static const Handler handlers[] = {
    {"/learningdrvcert/learnDrvCert", ownPermit}, {"/learningdrvcert/checkDrvCert", checkPermit},
    {"/learningdrvcert/getDrvCertEwm", ownCode},  {"/sweepEwm/result", scanned},
    {"learner/photo", photo, Access::Open},
};

} // namespace sandbox
