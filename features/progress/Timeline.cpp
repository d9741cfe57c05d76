#include "features/progress/Timeline.h"

#include "ui/Colors.h"

#include <QPainter>

namespace {

constexpr qreal lineX = 28, textLeft = 50, aroundText = 12;

class TimelineRow : public TableCell
{
public:
    TimelineRow(const TimelineStep &step, bool isFirst, bool isLast)
        : dot_(Image::named(step.look.dot)), isFirst_(isFirst), isLast_(isLast),
          text_(contentView()->add<Label>(QRectF(), step.text))
    {
        text_->setMaxLines(0);
        text_->setFont(systemFont(15));
        text_->setTextColor(step.look.color);
        if (!step.time.isEmpty())
            text_->setRuns({{.text = step.text + '\n', .size = 13}, {.text = step.time, .size = 12}});
        if (!isLast)
            setSeparatorInset(textLeft);
        setSelectionStyle(SelectionStyle::None);
        if (!step.action.isEmpty())
            offer(step);
        setNeedsDisplay();
    }

    QSizeF sizeThatFits(const QSizeF &available) const override
    {
        const qreal room = widthOfText(available.width());
        return {available.width(), text_->sizeThatFits({room, 1e6}).height() + 2 * aroundText};
    }

protected:
    void layoutSubviews() override
    {
        TableCell::layoutSubviews();
        text_->setFrame({textLeft, 0, widthOfText(width()), height()});
        setNeedsDisplay();
    }

    void draw(QPainter &painter) override
    {
        // Beside the first line of the text, which stands in the middle of the row.
        const qreal firstLine = textSize("第", text_->font()).height();
        const qreal dotY = (height() - text_->sizeThatFits(text_->bounds().size()).height() + firstLine) / 2;
        const qreal above = isFirst_ ? dotY : 0, below = isLast_ ? dotY : height();
        painter.fillRect(QRectF(lineX - 0.5, above, 1, below - above), QColor(0xb3b3b3));
        const QSizeF size = dot_.size();
        dot_.draw(painter, {{lineX - size.width() / 2, dotY - size.height() / 2}, size});
    }

private:
    void offer(const TimelineStep &step)
    {
        const auto action = make<Label>(QRectF(), step.action);
        action->setFont(systemFont(15));
        action->setTextColor(dhColor());
        action->sizeToFit();
        setAccessoryView(action);
        setSelectionStyle(SelectionStyle::Gray);
        onTap(step.act);
    }

    qreal widthOfText(qreal rowWidth) const
    {
        return contentRight(rowWidth) - textLeft - (accessoryView() ? 0 : margin);
    }

    const Image dot_;
    const bool isFirst_, isLast_;
    const std::shared_ptr<Label> text_;
};

} // namespace

const TimelineLook step::done{"black-1", Qt::black}, step::current{"orange", 0xf9644e},
    step::pending{"grey", qiroGrayColor()};

QString step::name(int index, const QString &name)
{
    return QString("第%1步：【%2】").arg(index + 1).arg(name);
}

std::vector<std::shared_ptr<TableCell>> timelineRows(const std::vector<TimelineStep> &steps)
{
    std::vector<std::shared_ptr<TableCell>> rows;
    for (const TimelineStep &step : steps)
        rows.push_back(make<TimelineRow>(step, &step == &steps.front(), &step == &steps.back()));
    return rows;
}
