#include "features/binding/UnitCell.h"

#include "core/RememberMe.h"
#include "ui/Buttons.h"
#include "ui/Colors.h"
#include "ui/Text.h"

namespace {

constexpr qreal side = 15, above = 12, headHeight = 48, actionHeight = 48;

std::shared_ptr<View> headOf(const Affiliation &affiliation)
{
    if (affiliation.isVehicle())
        return plateLabel({0, 0, 115, headHeight}, affiliation.hphm, affiliation.hpzl);
    const QString number = hideSFZMSubString(SecurityAuth::shared().userinfo.userinfo.sfzmhm);
    const auto head = imageLabel({0, 0, 270, headHeight}, Image::named("registe_driver_normal"), "驾驶证号 " + number);
    head->setAlignment(Qt::AlignLeft);
    return head;
}

CaptionedLine line(const QString &caption, const QString &value)
{
    return {caption + "　", validOr(value, "--")};
}

std::vector<CaptionedLine> linesOf(const Affiliation &of)
{
    const QString holder = RememberMe::getObjectFromRememberMeByKey("qiroUserName").toString();
    const CaptionedLine use = line("营运类型", of.yylxStr), state = line("申请状态", UnitReview::of(of).text);
    if (of.isVehicle())
        return {line("号牌种类", of.hpzlStr), line("单位名称", of.dwmc), line("企业编号", of.qybh), use, state};
    return {line("姓名", holder), line("档案编号", of.dabh), line("单位名称", of.dwmc), use, state};
}

} // namespace

UnitCell::UnitCell()
    : head_(contentView()->add<View>()), headLine_(contentView()->add<View>()), line_(contentView()->add<View>()),
      lines_(contentView()->add<CaptionedLines>()), action_(contentView()->add<Button>()),
      arrow_(contentView()->add<ImageView>(Image::named("more_grey")))
{
    setSelectionStyle(SelectionStyle::None);
    headLine_->setBackgroundColor(lineColor());
    line_->setBackgroundColor(lineColor());
    action_->setFont(systemFont(15));
    action_->setAlignment(Qt::AlignLeft);
    action_->setTitleColor(qiroBlueColor());
    action_->setTitleColor(qiroGrayColor(), ControlState::Disabled);
}

void UnitCell::setAffiliation(const Affiliation &affiliation, std::function<void()> action)
{
    const UnitReview &review = UnitReview::of(affiliation);
    head_->removeAllSubviews();
    head_->addSubview(headOf(affiliation));
    headLine_->setHidden(affiliation.isVehicle()); // its plate stands out by itself
    lines_->setLines(linesOf(affiliation));
    action_->setTitle(review.isAffiliated ? "解除绑定" : affiliation.isVehicle() ? "机动车挂靠申请" : "驾驶证挂靠申请");
    action_->setEnabled(!review.isPending);
    action_->onTap(std::move(action));
    setNeedsLayout();
}

QSizeF UnitCell::sizeThatFits(const QSizeF &available) const
{
    const qreal lines = lines_->sizeThatFits({available.width() - 2 * side, 1e6}).height();
    return {available.width(), above + headHeight + above + lines + above + actionHeight};
}

void UnitCell::layoutSubviews()
{
    TableCell::layoutSubviews();
    const qreal wide = width() - 2 * side;
    head_->setFrame({side, above, wide, headHeight});
    headLine_->setFrame({side, head_->bottom(), wide, 0.5});
    lines_->setFrame({side, head_->bottom() + above, wide, height() - head_->bottom() - 2 * above - actionHeight});
    action_->setFrame({side, height() - actionHeight, wide, actionHeight});
    line_->setFrame({0, action_->top(), width(), 0.5});
    arrow_->setLeft(width() - side - arrow_->width());
    arrow_->setCenterY(action_->center().y());
}
