#include "features/plate_choice/HeldNumbers.h"

#include "core/ErrorCodeToMsg.h"
#include "core/RememberMe.h"
#include "features/plate_choice/GlobalTime.h"

namespace {

struct KeptNumbers
{
    QStringList numbers;
    int chances = 0;
    qint64 end = 0; // of their time, in seconds since 1970
};
BOOST_DESCRIBE_STRUCT(KeptNumbers, (), (numbers, chances, end))

std::map<std::pair<QString, QString>, HeldNumbers> byUserAndOffice;

} // namespace

HeldNumbers &HeldNumbers::at(const IssuingOffice &office)
{
    const QString user = SecurityAuth::shared().username;
    const auto [entry, isNew] = byUserAndOffice.try_emplace({user, office.fzjg}, user, office);
    entry->second.office_ = office;
    if (isNew)
        startTicking(); // the app may have known them before it ended
    return entry->second;
}

HeldNumbers::HeldNumbers(const QString &user, const IssuingOffice &office) : user_(user), office_(office)
{
    const auto kept = json::parse(RememberMe::readData(file()).value_or(QByteArray()));
    const auto last = fromJson<KeptNumbers>(kept.value_or(QJsonValue()));
    const qint64 seconds = last.end - QDateTime::currentSecsSinceEpoch();
    if (seconds > 0) {
        chances_ = last.chances;
        numbers_ = last.numbers;
        deadline_ = Deadline(double(seconds));
    } else {
        RememberMe::removeDataForKey(file());
    }
}

/// They are the user's for so long, and whatever was held for him before is not.
void HeldNumbers::hold(const QStringList &numbers, int seconds)
{
    numbers_ = numbers;
    if (numbers.isEmpty())
        return RememberMe::removeDataForKey(file());
    deadline_ = Deadline(seconds);
    startTicking();
    const KeptNumbers kept{numbers, chances_, QDateTime::currentSecsSinceEpoch() + seconds};
    RememberMe::savaData(jsonText(kept).toUtf8(), file());
}

void HeldNumbers::startTicking()
{
    GlobalTime::shared().attachToGlobalTimer(tickAll);
    GlobalTime::shared().resumeTimer();
}

void HeldNumbers::setChances(int chances)
{
    if (isDrawing_)
        return; // its answer knows better
    if (chances != chances_)
        hold({}); // another draw has replaced them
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
            // The platform has begun to count already.
            hold(reply.data.hphms.split(',', Qt::SkipEmptyParts), secondsToConfirm - 1);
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
            hold({});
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
    if (secondsLeft() == 0 && !awaitsDecision() && !isDrawing_) {
        hold({});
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
