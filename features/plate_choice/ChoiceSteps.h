// What the screens of a choice have in common.
#pragma once

#include "features/plate_choice/ChooseCarNumModel.h"
#include "platform/Label.h"
#include "ui/BaseViewController.h"

/// From when a number can be chosen, and until when it must be confirmed; in the middle of this width.
std::shared_ptr<Label> choicePeriod(qreal width, const ChoiceLimits &limits);

/// Puts the way to the published segments into the navigation bar.
void offerSegments(BaseViewController &screen);

/// The two ways to a number, each as long as the office grants it. Otherwise an alert says that it doesn't.
inline const QString noDrawsLeft = QStringLiteral("您已经进行过随机选号，且随机机会已用完。");
void chooseOwnNumber(BaseViewController &from, const NumberChoice &choice);
void chooseRandomNumber(BaseViewController &from, const NumberChoice &choice);
/// From one of them back to where they are chosen.
void returnToChoiceMode(const ViewController &from);

/// For a confirmation that succeeds, perhaps after the user has left this screen. From wherever in the choice he is by
/// then he is led to the certificate; elsewhere he hears of it.
std::function<void(const TwoData &)> endOfChoice(const BaseViewController &screen, const NumberChoice &choice);
/// Opens the certificate of a number that has been chosen.
void showCertificate(BaseViewController &from, const TwoData &chosen, const IssuingOffice &office);
