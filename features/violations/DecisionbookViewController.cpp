#include "features/violations/DecisionbookViewController.h"

#include "features/violations/IllegalManager.h"
#include "platform/ImageView.h"
#include "platform/ScrollView.h"
#include "platform/TableView.h"
#include "ui/FitHeight.h"
#include "ui/Money.h"
#include "ui/Text.h"

namespace {

constexpr qreal margin = 15;

std::shared_ptr<Label> heading(const QString &text, qreal width)
{
    auto label = make<Label>(QRectF(margin, 0, width - 2 * margin, 0), text);
    label->setFont(systemFont(17, true));
    label->setAlignment(Qt::AlignHCenter);
    label->setMaxLines(0);
    fitHeight(*label);
    return label;
}

std::vector<CaptionedLine> linesOf(const IllegalJDSData &decision)
{
    const std::pair<const char *, QString> fields[] = {
        {"编号：", decision.jdsbh},
        {"被处罚人：", decision.dsr},
        {"驾驶证档案编号：", decision.dabh},
        {"机动车驾驶证号：", decision.sfzmhm},
        {"准驾车型：", decision.zjcx},
        {"联系方式：", decision.lxfs},
        {"车牌号：", decision.hphm},
        {"车辆车型：", decision.cllxStr},
        {"发证机关：", decision.fzjgStr},
        {"违法行为：", decision.wfms},
        {"违法地点：", decision.wfdz},
        {"罚款金额：", Money::fromYuan(decision.fkje).text()},
        {"记分：", QString("%1分").arg(integerValue(decision.wfjfs))},
        {"处罚机关：", decision.cljgmc},
        {"处罚时间：", decision.clsj},
    };
    std::vector<CaptionedLine> lines;
    for (const auto &[caption, value] : fields)
        lines.emplace_back(caption, std::vector<TextRun>{{.text = filterValidStr(value), .color = 0x808080}});
    return lines;
}

} // namespace

DecisionbookViewController::DecisionbookViewController(const QString &ddh, const QString &jdsbh)
    : ddh_(ddh), jdsbh_(jdsbh)
{
    setTitle("决定书");
}

void DecisionbookViewController::viewDidLoad()
{
    view()->setBackgroundColor(TableView::groupedBackground());
    page_ = add<ScrollView>(view()->bounds());
    page_->setAlwaysBounces(true);
    IllegalManager::shared().getJDSByOrderID(ddh_, jdsbh_,
                                             awaited([this](const IllegalJDSData &decision) { show(decision); }));
}

void DecisionbookViewController::show(const IllegalJDSData &decision)
{
    const qreal width = page_->width();
    append(heading(filterValidStr(decision.cljgmc), width), margin);
    append(heading("公安交通管理简易程序处罚决定书", width), margin);
    const auto lines = make<CaptionedLines>(QRectF(margin, 0, width - 2 * margin, 0));
    lines->setLines(linesOf(decision));
    fitHeight(*lines);
    append(lines, margin);
    IllegalManager::shared().getJDSMaByOrderID(ddh_, jdsbh_,
                                               awaited([this](const Picture &code) { showCode(code.image); }));
}

void DecisionbookViewController::showCode(const QImage &code)
{
    const auto picture = make<ImageView>(Image(code));
    const qreal room = page_->width() - 2 * margin;
    if (picture->width() > room)
        picture->setFrame({0, 0, room, picture->height() * room / picture->width()});
    picture->setLeft((page_->width() - picture->width()) / 2);
    append(picture, 20);
}

void DecisionbookViewController::append(const std::shared_ptr<View> &part, qreal gap)
{
    const auto &parts = page_->subviews();
    part->setTop((parts.empty() ? 0 : page_->contentSize().height() - margin) + gap);
    page_->addSubview(part);
    page_->setContentSize({page_->width(), part->bottom() + margin});
}
