#include "features/progress/BusinessProgressController.h"

#include "features/progress/BusinessProgressManger.h"
#include "ui/Colors.h"
#include "ui/LinesRow.h"
#include "ui/Text.h"
#include "ui/UIAccessoryLabel.h"

static std::vector<CaptionedLine> linesOf(const GetProcessResultDataPro &application)
{
    const QColor color = application.isDone() ? QColor(Qt::black) : QColor(0xf9644e);
    const QString state = "【" + filterValidStr(application.ywztStr) + "】";
    std::vector<CaptionedLine> lines = {{"业务流水号", application.wwlsh}};
    if (application.ywlb == u"1")
        lines.push_back({"号牌号码", application.hphm});
    lines.push_back({"业务名称", application.ywmc});
    lines.push_back({"申请时间", application.sqsj});
    lines.push_back({"受理进度", {{.text = state, .color = color}}});
    return lines;
}

void BusinessProgressController::viewDidLoad()
{
    const auto place = placeRow();
    view()->addSubview(place);
    constexpr qreal gap = 15;
    view()->setBackgroundColor(TableView::groupedBackground());
    table_ = add<TableView>(view()->bounds().adjusted(0, place->bottom() + gap, 0, 0));
    table_->setSeparatorInset(0);
    table_->setSource(this);
    showCached();
    rows_.start(*this, table_, "您好，您没有网上业务办理进度。", [this](const auto &page) { ask(page); });
    // An order may have been paid.
    NotificationCenter::shared().observe(weak_from_this(), "kReloadHomeData", [this](auto &) { rows_.setOutdated(); });
}

std::shared_ptr<View> BusinessProgressController::placeRow()
{
    constexpr qreal side = 15, high = 44;
    auto row = make<View>(QRectF(0, 0, view()->width(), high));
    row->setBackgroundColor(Qt::white);
    const auto caption = row->add<Label>(QRectF(side, 0, 120, high), "以下数据来自");
    caption->setFont(systemFont(15));
    caption->setTextColor(darkBlackColor());
    placeName_ = row->add<UIAccessoryLabel>(QRectF(caption->right(), 0, row->width() - caption->right() - side, high));
    placeName_->setAccessoryImage(Image::named("more_grey"));
    placeName_->setMaxLines(2);
    placeName_->setText(chosen_.csmc);
    row->onTap([this] { choosePlace(); });
    return row;
}

void BusinessProgressController::choosePlace()
{
    chooseRegion(*this, [this](const ProcityResultDataProvCity &place) {
        const bool isOther = place.fzjg != chosen_.fzjg;
        setPlace(place);
        if (isOther)
            rows_.refresh();
        else
            shown_ = place;
    });
}

void BusinessProgressController::setPlace(const ProcityResultDataProvCity &place)
{
    chosen_ = place;
    placeName_->setText(place.csmc);
}

void BusinessProgressController::showCached()
{
    const auto show = [this](const Reply<QList<GetProcessResultDataPro>> &reply) {
        rows_.rows() = reply.data;
        table_->reloadData();
    };
    BusinessProgressManger::shared().fetchProgressList(chosen_.fzjg, true, whileOpen(show));
}

void BusinessProgressController::ask(const Rows::Page &page)
{
    const auto settlePlace = [this](const auto &reply) {
        if (reply.ok() || reply.codeIndex == ResultCodeList::NoData)
            shown_ = chosen_;
        else
            setPlace(shown_);
    };
    BusinessProgressManger::shared().fetchProgressList(
        chosen_.fzjg, false,
        [settle = whileNewest(lists_, settlePlace), show = page.answer()](const auto &reply) mutable {
            settle(reply);
            show(reply);
        });
}

std::shared_ptr<TableCell> BusinessProgressController::cellForRow(const IndexPath &path)
{
    const auto cell = table_->dequeue<LinesRow>("BusinessCell");
    cell->setLines(linesOf(rows_.rows()[path.row]));
    cell->setAccessory(Accessory::Disclosure);
    return cell;
}

void BusinessProgressController::didSelectRow(const IndexPath &path)
{
    const GetProcessResultDataPro &application = rows_.rows()[path.row];
    openProgressOf(*this,
                   {.fzjg = shown_.fzjg, .businessType = "4", .wwlsh = application.wwlsh, .ywlb = application.ywlb});
}
