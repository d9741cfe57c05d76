#include "features/plate_choice/ChoiceSteps.h"

#include "core/ErrorCodeToMsg.h"
#include "features/plate_choice/AddContactViewController.h"
#include "features/plate_choice/ChooseNumSuccessController.h"
#include "features/plate_choice/ChooseRandomController.h"
#include "features/plate_choice/ChooseSelfNumController.h"
#include "features/plate_choice/plate_choice.h"
#include "platform/Button.h"
#include "platform/NavigationController.h"
#include "ui/Alert.h"
#include "ui/FitHeight.h"
#include "ui/Markup.h"

std::shared_ptr<Label> choicePeriod(qreal width, const ChoiceLimits &limits)
{
    constexpr qreal side = 10, above = 6;
    auto label = make<Label>(QRectF(0, 0, width, 0));
    label->setFont(systemFont(14));
    label->setAlignment(Qt::AlignHCenter);
    label->setMaxLines(0);
    label->setInsets({side, above, side, above});
    const auto showPartedBy = [&](const QString &comma) {
        label->setRuns(textRuns("选号开始<font color=red>%@</font>" + comma + "确认选号截止<font color=red>%@</font>",
                                {limits.startTime, limits.endTime}));
        return label->sizeThatFits({1e6, 1e6}).width() <= width;
    };
    if (!showPartedBy("，"))
        showPartedBy("\n");
    fitHeight(*label);
    return label;
}

void offerSegments(BaseViewController &screen)
{
    screen.navigationItem().right = {barButton("号段公布", [&screen] { openNumberSegments(screen); })};
}

void chooseOwnNumber(BaseViewController &from, const NumberChoice &choice)
{
    if (choice->limits.validCount < 1)
        return showAlert({.text = "您已经进行过自编选号，且自编机会已用完或验证号牌号码通过，但未及时确认。系统视您"
                                  "已放弃自编选号。"});
    from.open(make<ChooseSelfNumController>(choice));
}

void chooseRandomNumber(BaseViewController &from, const NumberChoice &choice)
{
    // Numbers of the last draw can still be confirmed.
    const HeldNumbers &held = choice->held;
    if (held.chances() < 1 && held.numbers().isEmpty() && !held.isDrawing())
        return showAlert({.text = noDrawsLeft});
    from.open(make<ChooseRandomController>(choice));
}

void returnToChoiceMode(const ViewController &from)
{
    auto *navigation = from.navigationController();
    if (const auto mode = navigation ? navigation->find<AddContactViewController>() : nullptr)
        navigation->popTo(*mode);
}

std::function<void(const TwoData &)> endOfChoice(const BaseViewController &screen, const NumberChoice &choice)
{
    return [choice, stack = screen.navigationController()->weak_from_this()](const TwoData &chosen) {
        choice->held.forget();
        const auto navigation = std::static_pointer_cast<NavigationController>(stack.lock());
        if (navigation && navigation->find<AddContactViewController>())
            showCertificate(static_cast<BaseViewController &>(navigation->top()), chosen, choice->office);
        else
            makeToastOnKeyWindow(QString("您已成功预选号牌%1，凭证请到%2查看").arg(chosen.hphm, whereChoiceShows.text));
    };
}

void showCertificate(BaseViewController &from, const TwoData &chosen, const IssuingOffice &office)
{
    if (!isValid(chosen.hphm))
        return from.makeToast(ErrorCodeToMsg::unknownOutcome(ErrorCodeToMsg::errorToMsg(ResultCodeList::UnknownData),
                                                             whereChoiceShows.text));
    from.open(make<ChooseNumSuccessController>(chosen, office));
}
