#include "features/binding/HomeIllegalsView.h"

#include "ui/Buttons.h"
#include "ui/Colors.h"

HomeIllegalsView::HomeIllegalsView(const QRectF &frame) : View(frame)
{
    constexpr qreal side = 15, line = 40;
    const qreal quarter = width() / 4;
    cars_ = imageLabel({side, 0, width() - quarter - 2 * side, line}, Image::named("car01"), {});
    cars_->setFont(systemFont(17));
    cars_->setTitleColor(Qt::white);
    cars_->setAlignment(Qt::AlignLeft);
    addSubview(cars_);

    work_ = add<Label>(QRectF(2 * side, line, cars_->width() - side, line - 10));
    work_->setFont(systemFont(15));
    work_->setTextColor(Qt::white);

    state_ = add<ImageView>(QRectF(width() - quarter - side, 20, 80, 80));
    const auto wheel = add<ImageView>(QRectF(0, 0, 20, 20), Image::named("chelun"));
    wheel->setCenter(state_->center());
}

void HomeIllegalsView::setCounts(qsizetype cars, int waiting, int overdue)
{
    const bool isCalm = waiting == 0 && overdue == 0;
    cars_->setTitle(QString("您绑定了%1辆机动车").arg(cars));
    work_->setText(QString("待办 %1  |  逾期 %2").arg(waiting).arg(overdue));
    state_->setImage(Image::named(isCalm ? "zhengchang" : "yichang"));
    setBackgroundColor(isCalm ? qiroBlueColor() : qiroRedColor());
}
