#include "features/plate_choice/HeldNumbers.h"

#include "core/ErrorCodeToMsg.h"
#include "features/plate_choice/GlobalTime.h"

static std::map<std::pair<QString, QString>, HeldNumbers> byUserAndOffice;

HeldNumbers &HeldNumbers::at(const IssuingOffice &office)
{
    const QString user = SecurityAuth::shared().username;
    HeldNumbers &held = byUserAndOffice[{user, office.fzjg}];
    held.user_ = user;
    held.office_ = office;
    return held;
}

void HeldNumbers::setChances(int chances)
{
    if (isDrawing_)
        return; // its answer knows better
    if (chances != chances_)
        numbers_.clear(); // another draw has replaced them
    chances_ = chances;
}

void HeldNumbers::draw(std::optional<int> excludeFour, int secondsToConfirm)
{
    isDrawing_ = true;
    const auto drawn = [=, this](const Reply<AppvehxhGetrandphmResultData> &reply) {
        if (reply.isUnknown)
            return findOut(ErrorCodeToMsg::errorToMsg(reply.codeIndex));
        if (reply.ok()) {
            chances_ = reply.data.randCount;
            numbers_ = reply.data.hphms.split(',', Qt::SkipEmptyParts);
            deadline_ = Deadline(secondsToConfirm - 1); // the platform has begun to count already
            GlobalTime::shared().attachToGlobalTimer(tickAll);
            GlobalTime::shared().resumeTimer();
        }
        endDraw(reply.ok() ? QString() : reply.message);
    };
    ChooseCarNumManager::shared().getNewRandomNum(office_, excludeFour, drawn);
}

/// A draw without an answer may have taken place. Then a chance is gone, and so are the numbers before.
void HeldNumbers::findOut(const QString &message)
{
    const auto answered = [=, this](const Reply<AppvehxhCheckUserResultData> &status) {
        isDrawing_ = false;
        if (status.ok() && status.data.one)
            setChances(status.data.one->randCount);
        else
            numbers_.clear();
        endDraw(message);
    };
    ChooseCarNumManager::shared().checkUserStatusWithFzjg(office_, answered);
}

void HeldNumbers::endDraw(const QString &message)
{
    isDrawing_ = false;
    if (onDraw)
        onDraw(message);
}

void HeldNumbers::tickAll()
{
    for (auto &[whose, held] : byUserAndOffice)
        held.tick();
    if (std::ranges::all_of(byUserAndOffice, [](const auto &entry) { return entry.second.numbers_.isEmpty(); }))
        GlobalTime::shared().stopTimer();
}

void HeldNumbers::tick()
{
    if (numbers_.isEmpty())
        return;
    if (secondsLeft() == 0 && !awaitsDecision_ && !isDrawing_) {
        numbers_.clear();
        giveBack();
    }
    if (onTick)
        onTick();
}

void HeldNumbers::giveBack() const
{
    const SecurityAuth &session = SecurityAuth::shared();
    if (session.loginFlag && session.username == user_)
        ChooseCarNumManager::shared().unLockChooseNumTempByType("2", office_, {});
}
