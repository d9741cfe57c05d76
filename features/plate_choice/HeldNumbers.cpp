#include "features/plate_choice/HeldNumbers.h"

#include "features/plate_choice/GlobalTime.h"

std::shared_ptr<HeldNumbers> HeldNumbers::hold(const IssuingOffice &office, const QString &hphms, int seconds)
{
    const std::shared_ptr<HeldNumbers> held(new HeldNumbers(office, hphms, seconds));
    GlobalTime::shared().attachToGlobalTimer([held] { held->tick(); });
    GlobalTime::shared().resumeTimer();
    return held;
}

HeldNumbers::HeldNumbers(const IssuingOffice &office, const QString &hphms, int seconds)
    : office_(office), user_(SecurityAuth::shared().username), numbers_(hphms.split(',', Qt::SkipEmptyParts)),
      secondsLeft_(seconds)
{
}

void HeldNumbers::tick()
{
    secondsLeft_ = qMax(0, secondsLeft_ - 1);
    if (secondsLeft_ == 0 && !awaitsDecision_) {
        isOver_ = true;
        GlobalTime::shared().stopTimer();
        giveBack();
    }
    if (tick_)
        tick_();
}

void HeldNumbers::giveBack() const
{
    const SecurityAuth &session = SecurityAuth::shared();
    if (session.loginFlag && session.username == user_)
        ChooseCarNumManager::shared().unLockChooseNumTempByType("2", office_, {});
}
