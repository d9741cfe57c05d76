#pragma once

#include "features/plate_choice/ChooseCarNumManager.h"
#include "platform/Timer.h"

/// What an office grants a user and holds for him: draws, and the numbers of the last one until the time to confirm one
/// is over. Then they are given back. All of this lasts, whatever becomes of the screens, or of the app: the platform
/// doesn't tell again what it holds.
class HeldNumbers
{
public:
    /// The signed-in user's.
    static HeldNumbers &at(const IssuingOffice &office);
    /// As they were when the app last knew them.
    HeldNumbers(const QString &user, const IssuingOffice &office);

    /// How many draws are left.
    int chances() const { return chances_; }
    void setChances(int chances);

    /// None once their time is over.
    const QStringList &numbers() const { return numbers_; }
    int secondsLeft() const { return deadline_.secondsLeft(); }
    /// One has been chosen.
    void forget() { hold({}); }

    void draw(std::optional<int> excludeFour, int secondsToConfirm);
    bool isDrawing() const { return isDrawing_; }

    /// While a confirmation is under way: giving the numbers back meanwhile could take the very one from the user.
    void beginDecision() { ++decisions_; }
    void endDecision() { --decisions_; }
    bool awaitsDecision() const { return decisions_ > 0; }

    // Of the screen that was opened last.
    std::function<void()> onTick;                       // every second while there are numbers, and when they go
    std::function<void(const QString &message)> onDraw; // a draw has ended; a failed one has something to say

private:
    QString file() const { return "heldNumbers" + user_ + office_.fzjg; }
    void hold(const QStringList &numbers, int seconds = 0);
    static void startTicking();
    static void tickAll();
    void tick();
    void findOut(const QString &message);
    void endDraw(const QString &message);
    void giveBack() const;

    QString user_;
    IssuingOffice office_;
    QStringList numbers_;
    Deadline deadline_;
    int chances_ = 0, decisions_ = 0;
    bool isDrawing_ = false;
};
