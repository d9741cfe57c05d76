#include "features/account/FeedbackCell.h"

#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/FitHeight.h"
#include "ui/Text.h"
#include "ui/XHImageViewer.h"

namespace {
constexpr qreal gap = 10, dateHeight = 15;
}

FeedbackCell::FeedbackCell(std::function<void(const FeedbackListData &)> goOn) : goOn_(std::move(goOn))
{
    setSelectionStyle(SelectionStyle::None);
    setSeparatorInset(0);
}

void FeedbackCell::setData(const FeedbackListData &feedback)
{
    feedback_ = feedback;
    contentView()->removeAllSubviews();
    bottom_ = 0;
    showQuestion();
    if (feedback.zt != u"0" && feedback.zt != u"1")
        return;
    const auto line = contentView()->add<View>(QRectF(0, bottom_, width(), 0.5));
    line->setBackgroundColor(lineColor());
    if (feedback.zt == u"1")
        showAnswer();
    else
        addText({{.text = "感谢您的热心反馈，我们会在第一时间回复您。"}}, darkBlackColor());
}

void FeedbackCell::showQuestion()
{
    addText({{.text = filterValidStr(feedback_.fknr)}}, qiroGrayColor());
    if (isValid(feedback_.wttp1)) {
        constexpr qreal side = 50;
        const auto photo = contentView()->add<ImageView>(QRectF(gap, bottom_, side, side));
        photo->setContentMode(ContentMode::AspectFit);
        photo->setUrl(feedback_.wttp1, Image::named("gallery2"));
        photo->setTouchable(true);
        photo->onTap([photo = photo.get(), url = feedback_.wttp1] {
            showPictures({{.source = std::static_pointer_cast<ImageView>(photo->shared_from_this()), .url = url}});
        });
        bottom_ = photo->bottom() - dateHeight;
    }
    addDate(feedback_.fksj);
}

void FeedbackCell::showAnswer()
{
    addText({{.text = "回复：", .color = orangeColor()}, {.text = filterTag(filterValidStr(feedback_.hfnr))}},
            darkBlackColor());
    addDate(feedback_.hfsj);
    const auto button = blueButton({gap, bottom_, width() - 2 * gap, 30}, "继续反馈", [this] { goOn_(feedback_); });
    button->setFont(systemFont(15));
    contentView()->addSubview(button);
    bottom_ = button->bottom() + gap;
}

void FeedbackCell::addText(std::vector<TextRun> runs, const QColor &color)
{
    const auto label = contentView()->add<Label>(QRectF(gap, bottom_ + gap, width() - 2 * gap, 0));
    label->setFont(systemFont(14));
    label->setTextColor(color);
    label->setMaxLines(0);
    label->setRuns(std::move(runs));
    fitHeight(*label);
    bottom_ = label->bottom() + gap;
}

void FeedbackCell::addDate(const QString &date)
{
    const auto label =
        contentView()->add<Label>(QRectF(gap, bottom_, width() - 2 * gap, dateHeight), filterValidStr(date));
    label->setFont(systemFont(12));
    label->setTextColor(qiroGrayColor());
    label->setAlignment(Qt::AlignRight);
    bottom_ = label->bottom() + gap;
}
