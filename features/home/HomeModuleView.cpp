#include "features/home/HomeModuleView.h"

#include "features/home/CountRun.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "ui/Buttons.h"

namespace {

constexpr qreal heading = 40, side = 10;

/// A count on a picture.
std::shared_ptr<View> panView(const QRectF &frame, const char *image, const QString &count)
{
    auto pan = make<ImageView>(frame, Image::named(image));
    const auto label = pan->add<Label>(pan->bounds());
    label->setFont(systemFont(18));
    label->setAlignment(Qt::AlignHCenter);
    label->setRuns({countRun(count)});
    return pan;
}

std::shared_ptr<View> homeIllegalView(const QRectF &frame, const char *icon, const std::vector<TextRun> &text)
{
    constexpr qreal iconWidth = 17;
    auto line = make<View>(frame);
    line->add<ImageView>(QRectF(0, 0, iconWidth, line->height()), Image::named(icon))
        ->setContentMode(ContentMode::AspectFit);
    const auto label = line->add<Label>(QRectF(iconWidth, 0, line->width() - iconWidth, line->height()));
    label->setFont(systemFont(13));
    label->setRuns(text);
    return line;
}

} // namespace

HomeModuleView::HomeModuleView(const QRectF &frame, HomeModule viewType) : View(frame), viewType_(viewType)
{
    static constexpr const char *placeholders[] = {"bangcar", "bangzheng", "bangcar", "bangcar1"};
    setBackgroundColor(Qt::white);
    setCornerRadius(2);
    setBorder(1, lineColor());
    setClipsToBounds(true);
    title_ = imageLabel({side, 0, 0.7 * (width() - side), heading}, {}, {});
    title_->setImageSize({18, 18});
    title_->setAlignment(Qt::AlignLeft);
    addSubview(title_);
    line_ = add<View>(QRectF(side / 2, heading, width() - side, 1));
    placeholder_ = add<ImageView>(QRectF(side / 2, heading, width() - side, height() - heading),
                                  Image::named(placeholders[int(viewType)]));
    placeholder_->setContentMode(ContentMode::Center);
    content_ = add<View>(bounds());
}

void HomeModuleView::setHeading(const Image &icon, const QString &title, const QColor &line)
{
    title_->setImage(icon);
    title_->setTitle(title);
    line_->setBackgroundColor(line);
}

void HomeModuleView::setHome(const HomeModel &home)
{
    placeholder_->setHidden(true);
    content_->removeAllSubviews();
    switch (viewType_) {
    case HomeModule::Cars:
        return showCars(home);
    case HomeModule::Licence:
        return showLicence(home);
    case HomeModule::Violations:
        return showViolations(home);
    case HomeModule::Messages:
        return showMessages(home);
    }
}

void HomeModuleView::showCars(const HomeModel &home)
{
    const auto cars = content_->add<Label>(QRectF(title_->right(), 0, width() - title_->right() - side, heading));
    cars->setFont(systemFont(13));
    cars->setTextColor(Qt::gray);
    cars->setAlignment(Qt::AlignRight);
    cars->setText(home.carCount);

    const qreal wide = (width() - 3 * side) / 2, high = wide * 109 / 124, top = (heading + height() - high) / 2;
    content_->addSubview(panView({side, top, wide, high}, "daiban", home.carWaittingCount));
    content_->addSubview(panView({wide + 2 * side, top, wide, high}, "yuqi", home.carOverdueCount));
}

void HomeModuleView::showLicence(const HomeModel &home)
{
    constexpr int mostPoints = 12; // that there is a picture for
    const qreal size = (width() - 3 * side) / 2, middle = (heading + height()) / 2, right = side + size;
    const int points = qBound(0, integerValue(home.driverScore), mostPoints);
    content_->add<ImageView>(QRectF(side, middle - size / 2, size, size), Image::named("jf_" + QString::number(points)))
        ->setContentMode(ContentMode::AspectFit);
    content_->add<ImageView>(QRectF(right + side / 2, middle, size - side / 2, 1), Image::named("xuxian"));
    const auto add = [&](qreal top, const QString &caption, const QString &count) {
        const auto label = content_->add<Label>(QRectF(right, top, size, 20));
        label->setFont(systemFont(13));
        label->setRuns({{.text = caption}, countRun(count)});
    };
    add(middle - 23, "  待办：", home.driverWaittingCount);
    add(middle + 3, "  逾期：", home.driverOverdueCount);
}

void HomeModuleView::showViolations(const HomeModel &home)
{
    const qreal high = (height() - 60) / 2;
    const QRectF first(side / 2, heading + side, width() - side, high);
    content_->addSubview(homeIllegalView(first, "icon_weifa",
                                         {{.text = "未处理"},
                                          countRun(home.untreatedCount),
                                          {.text = "条,记"},
                                          countRun(home.illegalScore),
                                          {.text = "分"}}));
    content_->addSubview(homeIllegalView(first.translated(0, high), "icon_money",
                                         {{.text = "已处理未缴款"}, countRun(home.unpaidCount), {.text = "条"}}));
}

void HomeModuleView::showMessages(const HomeModel &home)
{
    if (integerValue(home.msgCount) > 0) {
        const auto badge = content_->add<Label>(QRectF(width() - 30, 12, 16, 16), home.msgCount);
        badge->setFont(systemFont(12));
        badge->setTextColor(Qt::white);
        badge->setAlignment(Qt::AlignHCenter);
        badge->setBackgroundColor(Qt::red);
        badge->setCornerRadius(8);
    }
    const qreal high = (height() - 60) / 2;
    QRectF place(side / 2, heading + side, width() - side, high);
    QList<ArticleModel> messages = home.msgArray;
    if (messages.isEmpty())
        messages = {home.hotMsgArray.rbegin(), home.hotMsgArray.rend()};
    for (const ArticleModel &message : messages.first(qMin(messages.size(), 2))) {
        content_->addSubview(homeIllegalView(place, "icon_new", {{.text = message.title}}));
        place.translate(0, high);
    }
}
