#include "ui/CljyXzViewController.h"

#include "ui/Buttons.h"
#include "ui/Text.h"

namespace {

constexpr int readingSeconds = 30;

struct Business
{
    const char *gnid;
    const char *title;
};

/// By style. A registration has no office yet: its notice comes from a request of its own.
constexpr Business businesses[] = {
    {"1001", "预选号牌业务须知"},           {"1002", "补换号牌业务须知"},   {"1004", "补换行驶证业务须知"},
    {"1005", "补合格标志业务须知"},         {"1007", "检验预约业务须知"},   {"2016", "考试预约业务须知"},
    {"2015", "取消预约业务须知"},           {"2021", "考试预约业务须知"},   {"2001", "期满换证业务须知"},
    {"2003", "遗失补证业务须知"},           {"2013", "损毁换证业务须知"},   {"2002", "超龄换证业务须知"},
    {"2004", "延期换证业务须知"},           {"2012", "延期审验业务须知"},   {"2006", "延期提交身体证明业务须知"},
    {"3001", "电子监控处理业务规则"},       {"3002", "罚款缴纳业务须知"},   {"1011", "机动车变更联系方式业务须知"},
    {"2011", "驾驶证变更联系方式业务须知"}, {"9020", "修改手机号业务须知"},
};

} // namespace

CljyXzViewController::CljyXzViewController(BusinessNotice notice) : notice_(std::move(notice))
{
    businessStyle = notice_.businessStyle;
    const Business &business = businesses[int(businessStyle)];
    if (notice_.gnid.isEmpty())
        notice_.gnid = business.gnid;
    setTitle(notice_.title.isEmpty() ? QString(business.title) : notice_.title);
}

void CljyXzViewController::viewDidLoad()
{
    constexpr qreal footer = 64, margin = 10;
    const qreal wide = view()->width(), high = view()->height();
    page_ = add<WebView>(QRectF(0, 0, wide, high - footer));
    page_->onFinish([this] { countDown(); });
    page_->onFail([this](const QString &) { makeToast("须知加载失败，请稍后重试"); });
    // The notice is a text to read. What its links lead to is not part of it.
    page_->onNavigate([](const QUrl &address) { return address.scheme() != u"http" && address.scheme() != u"https"; });

    agree_ = blueButton({margin, high - footer + margin, wide - 2 * margin, 44}, "阅读并同意",
                        [this] { notice_.agreed(*this); });
    agree_->setEnabled(false);
    view()->addSubview(agree_);
    load();
}

void CljyXzViewController::load()
{
    auto show = awaited([this](const Reply<BusinessNotesModel> &reply) { this->show(reply); });
    if (businessStyle == BusinessStyle::Registration)
        BusinessNotes::shared().getRegistrationNote(std::move(show));
    else
        BusinessNotes::shared().getBusinessNotes({.fzjg = notice_.fzjg, .gnid = notice_.gnid, .tzlx = "1"}, "1",
                                                 std::move(show));
}

void CljyXzViewController::show(const Reply<BusinessNotesModel> &reply)
{
    if (!reply.ok())
        return makeToast(reply.message);
    if (!isValid(reply.data.hdnr))
        return makeToast(businessStyle == BusinessStyle::Registration ? "业务须知为空" : "暂无业务须知");
    page_->loadHtml(reply.data.hdnr);
}

void CljyXzViewController::countDown()
{
    if (countdown_.isActive() || agree_->isEnabled())
        return;
    secondsLeft_ = readingSeconds;
    const auto showSeconds = [this] { agree_->setTitle(QString("阅读并同意(%1s)").arg(secondsLeft_)); };
    showSeconds();
    countdown_ = Timer::every(1, [this, showSeconds] {
        if (--secondsLeft_ > 0)
            return showSeconds();
        countdown_.stop();
        agree_->setTitle("阅读并同意");
        agree_->setEnabled(true);
    });
}
