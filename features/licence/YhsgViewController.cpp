#include "features/licence/YhsgViewController.h"

#include "core/SecurityAuth.h"
#include "platform/NavigationController.h"
#include "platform/WebView.h"
#include "ui/Colors.h"
#include "ui/Form.h"
#include "ui/FormRows.h"
#include "ui/Toast.h"

/// The page is made for larger screens.
static constexpr auto fitToPhone = R"(
    document.getElementsByName('viewport')[0]?.setAttribute('content',
        'width=100%, initial-scale=1.0, minimum-scale=1.0, maximum-scale=1.0, user-scalable=no');
    document.body.style.webkitTextSizeAdjust = '80%';)";

YhsgViewController::YhsgViewController(std::function<void(BaseViewController &)> next) : next_(std::move(next))
{
    setTitle("用户申告");
}

void YhsgViewController::back()
{
    navigationController()->popToRoot();
}

void YhsgViewController::viewDidLoad()
{
    view()->setBackgroundColor(TableView::groupedBackground());
    const auto consent = make<TickRow>("上述内容本人已认真阅读，本人不具有所列的不准申请的情形。");
    const auto form = add<Form>(view()->bounds());
    form->setSections({{.rows = {consent}}});
    const auto next = form->setSubmit("下一步", [this] { next_(*this); });
    const auto allow = [next](bool ticked) {
        next->setEnabled(ticked);
        next->setBackgroundColor(ticked ? qiroBlueColor() : qiroGrayColor());
    };
    allow(false);
    consent->onTick(allow);

    form->setBounces(false);
    form->layoutIfNeeded();
    const qreal rulesEnd = view()->height() - form->contentSize().height();
    form->setFrame({0, rulesEnd, view()->width(), form->contentSize().height()});
    constexpr qreal side = 10;
    showRules({side, 0, view()->width() - 2 * side, rulesEnd});
}

void YhsgViewController::showRules(const QRectF &frame)
{
    constexpr qreal border = 1, corner = 5;
    const auto sheet = add<View>(frame);
    sheet->setBackgroundColor(Qt::white);
    sheet->setCornerRadius(corner);
    sheet->setBorder(border, lineColor());
    const auto rules = sheet->add<WebView>(sheet->bounds().adjusted(border, corner, -border, -corner));
    rules->setScalesToFit(true);
    // Only the sheet waits: who knows the rules may go on.
    rules->onStart([page = rules.get()] { ::makeToastActivity(*page, "加载中..."); });
    rules->onFinish([page = rules.get()] {
        ::hideToastActivity(*page);
        page->runScript(fitToPhone);
    });
    const auto load = [page = rules.get()] {
        hideBlankView(*page);
        page->load(SecurityAuth::shared().hostUrl() + "m/static/page/jsz_rule.html");
    };
    rules->onFail([this, load, page = rules.get()](const QString &) {
        ::hideToastActivity(*page);
        makeToast("加载失败");
        showFailedLoad(*page, load);
    });
    load();
}
