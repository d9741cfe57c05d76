#include "features/signin/GesturePasswordView.h"

#include "features/signin/StoredUser.h"
#include "features/signin/TentacleView.h"
#include "platform/Button.h"
#include "platform/ImageView.h"
#include "platform/Label.h"
#include "platform/Screen.h"

namespace {
constexpr qreal footHeight = 40; // below the pattern
}

/// Nine dots that repeat the first drawing of a new pattern.
class GesturePasswordView::GesturePasswordImageView : public View
{
public:
    explicit GesturePasswordImageView(const QRectF &frame) : View(frame)
    {
        for (int number = 0; number < 9; ++number) {
            dots_.push_back(add<View>(placeInPattern(width(), number)));
            dots_.back()->setCornerRadius(dots_.back()->width() / 2);
        }
    }

    void show(const QString &pattern)
    {
        for (std::size_t number = 0; number < dots_.size(); ++number)
            dots_[number]->setBackgroundColor(pattern.contains(QString::number(number)) ? patternColor(true)
                                                                                        : Qt::white);
    }

private:
    std::vector<std::shared_ptr<View>> dots_;
};

GesturePasswordView::GesturePasswordView(const OtherWay &left, const OtherWay &right) : View(Screen::main().points())
{
    const qreal middle = width() / 2;
    add<ImageView>(bounds(), Image::named("shmm"));

    portrait_ = userPortrait({middle - 35, 45, 70, 70});
    addSubview(portrait_);
    account_.push_back(userNumber({0, portrait_->bottom() + 10, width(), 30}));
    addSubview(account_.front());
    addMessage(account_.front()->bottom() + (width() > 320 ? 26 : 6));
    selectView_ = add<GesturePasswordImageView>(QRectF(middle - 25, 65, 50, 50));
    selectView_->setHidden(true);

    const qreal side = height() < 568 ? 250 : width();
    tentacleView_ = add<TentacleView>(QRectF(middle - side / 2, height() - side - footHeight, side, side));
    tentacleView_->onBegin([this] { say({}); });
    addButton(middle - 150, left);
    addButton(middle + 30, right);
}

void GesturePasswordView::addMessage(qreal top)
{
    state_ = add<Label>(QRectF(width() / 2, top, 0, 20));
    state_->setFont(systemFont(14));
    state_->setAlignment(Qt::AlignHCenter);
    state_->setInsets({12, 2, 12, 2});
    state_->setCornerRadius(10);
}

void GesturePasswordView::addButton(qreal left, const OtherWay &way)
{
    const auto button = add<Button>(QRectF(left, height() - footHeight, 120, 30), way.title, way.action);
    button->setFont(systemFont(14));
    account_.push_back(button);
}

void GesturePasswordView::onPattern(std::function<bool(const QString &)> verdict)
{
    tentacleView_->onPattern(std::move(verdict));
}

void GesturePasswordView::clearPattern()
{
    tentacleView_->clear();
}

void GesturePasswordView::say(const QString &message, const QColor &color)
{
    state_->setTextColor(color);
    state_->setBackgroundColor(Qt::transparent);
    state_->setText(message);
    const QPointF middle = state_->center();
    const QSizeF size = state_->sizeThatFits({280, 20});
    state_->setFrame({middle.x() - size.width() / 2, middle.y() - size.height() / 2, size.width(), size.height()});
}

void GesturePasswordView::complain(const QString &message)
{
    say(message, Qt::red);
    state_->setBackgroundColor(QColor(255, 255, 255, 230)); // red can't be read on the dark picture
}

void GesturePasswordView::hideAccount()
{
    for (const auto &part : account_)
        part->setHidden(true);
}

void GesturePasswordView::preview(const QString &pattern)
{
    portrait_->setHidden(true);
    selectView_->setHidden(false);
    selectView_->show(pattern);
}
