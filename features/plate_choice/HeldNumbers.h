#pragma once

#include "features/plate_choice/ChooseCarNumManager.h"

/// The numbers of one draw. The platform holds them until the time to confirm one is over; then they are given back,
/// whatever screen the user is on by then.
class HeldNumbers
{
public:
    static std::shared_ptr<HeldNumbers> hold(const IssuingOffice &office, const QString &hphms, int seconds);

    const QStringList &numbers() const { return numbers_; }
    int secondsLeft() const { return secondsLeft_; }
    bool isOver() const { return isOver_; }
    /// Every second, and when they are given back.
    void onTick(std::function<void()> action) { tick_ = std::move(action); }

    /// While the answer that decides about them is under way, to a confirmation or to another draw: giving them back
    /// meanwhile could take the very number, or the new ones, from the user.
    void setAwaitsDecision(bool awaits) { awaitsDecision_ = awaits; }
    bool awaitsDecision() const { return awaitsDecision_; }

private:
    HeldNumbers(const IssuingOffice &office, const QString &hphms, int seconds);
    void tick();
    void giveBack() const;

    IssuingOffice office_;
    QString user_;
    QStringList numbers_;
    int secondsLeft_;
    bool isOver_ = false, awaitsDecision_ = false;
    std::function<void()> tick_;
};
