#include "features/exam_booking/YYChooseVew.h"

#include "ui/Buttons.h"
#include "ui/Colors.h"

static constexpr qreal panelWidth = 280;

YYChooseVew::YYChooseVew(const QList<ksccData> &sessions, const QList<ksccData> &chosen) : sessions_(sessions)
{
    constexpr qreal legendHeight = 40, hintHeight = 24, rowHeight = 44;
    constexpr int mostAtOnce = 4;
    for (const ksccData &session : chosen)
        chosen_ << session.jhxh;
    addLegend(legendHeight);
    const auto hint = add<Label>(QRectF(0, legendHeight, panelWidth, hintHeight), "比例表示:申请人数/计划人数");
    hint->setFont(systemFont(13));
    hint->setTextColor(qiroGrayColor());
    hint->setAlignment(Qt::AlignHCenter);
    table_ = add<TableView>(QRectF(0, hint->bottom(), panelWidth, rowHeight * mostAtOnce));
    table_->setRowHeight(rowHeight);
    table_->setSource(this);
    table_->layoutIfNeeded();
    table_->setHeight(qMin(table_->height(), table_->contentSize().height()));
    setFrame({0, 0, panelWidth, table_->bottom() + 10});
}

void YYChooseVew::addLegend(qreal height)
{
    const std::pair<const char *, const char *> states[] = {
        {"green", "名额充足"}, {"yellow_cycle", "名额紧张"}, {"grey", "已约满"}};
    const auto bar = add<View>(QRectF(0, 0, panelWidth, height));
    bar->setBackgroundColor(0xf5f5f5);
    constexpr qreal share = panelWidth / std::size(states);
    for (qreal left = 0; const auto &[picture, text] : states) {
        const auto state = imageLabel({left, 0, share, height}, Image::named(picture), text);
        state->setImageSize({10, 10});
        bar->addSubview(state);
        left += share;
    }
}

QList<ksccData> YYChooseVew::getSelectItemArr() const
{
    QList<ksccData> chosen;
    for (const ksccData &session : sessions_)
        if (chosen_.contains(session.jhxh))
            chosen << session;
    std::ranges::stable_sort(chosen, {}, &ksccData::kscc);
    return chosen;
}

std::shared_ptr<TableCell> YYChooseVew::cellForRow(const IndexPath &path)
{
    const ksccData &session = sessions_[path.row];
    const auto cell = table_->dequeue<TableCell>("session");
    cell->imageView()->setImage(Image::named(chosen_.contains(session.jhxh) ? "choose_05" : "unselect"));
    cell->textLabel()->setFont(systemFont(14));
    cell->textLabel()->setTextColor(session.kscczt == u"1" ? 0x00c853 : 0xffa726);
    cell->textLabel()->setMaxLines(0);
    cell->textLabel()->setText(session.ksccMc);
    const auto ratio = make<Label>(QRectF(), session.sqrs + '/' + session.kkrs);
    ratio->setFont(systemFont(14));
    ratio->setTextColor(qiroGrayColor());
    ratio->sizeToFit();
    cell->setAccessoryView(ratio);
    return cell;
}

void YYChooseVew::didSelectRow(const IndexPath &path)
{
    const QString &session = sessions_[path.row].jhxh;
    if (!chosen_.remove(session))
        chosen_ << session;
    table_->reloadRows({path});
}
