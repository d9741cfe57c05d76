#include "ui/CljyXzViewController.h"

#include "ui/Business.h"
#include "ui/Buttons.h"
#include "ui/Text.h"

static constexpr int readingSeconds = 30;

CljyXzViewController::CljyXzViewController(BusinessNotice notice) : notice_(std::move(notice))
{
    businessStyle = notice_.businessStyle;
    const Business &business = businessOf(businessStyle);
    if (notice_.gnid.isEmpty())
        notice_.gnid = business.gnid;
    setTitle(notice_.title.isEmpty() ? business.noticeTitle : notice_.title);
}

void CljyXzViewController::viewDidLoad()
{
    constexpr qreal footer = 64, margin = 10;
    const qreal wide = view()->width(), high = view()->height();
    page_ = add<WebView>(QRectF(0, 0, wide, high - footer));
    page_->onFinish([this] { countDown(); });
    page_->onFail([this](const QString &) { showFailure("须知加载失败，请稍后重试"); });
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
    hideBlankView(*page_);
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
        return showFailure(reply.message);
    if (!isValid(reply.data.hdnr))
        return showFailure(businessStyle == BusinessStyle::Registration ? "业务须知为空" : "暂无业务须知");
    page_->loadHtml(reply.data.hdnr);
}

void CljyXzViewController::showFailure(const QString &message)
{
    makeToast(message);
    showFailedLoad(*page_, whileOpen([this] { load(); }));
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
