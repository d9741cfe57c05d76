// The user's vehicles and licence: bound, seen, unbound, their contact details. What other rooms and features may use.
#pragma once

#include "ui/BusinessStyle.h"

#include <QList>
#include <QString>

#include <functional>

class BaseViewController;
struct DriveLicenseVioResult;
struct vehsData;

/// Goes on once it is known which vehicles and licence the user has. While it isn't, a missing one means nothing: ask
/// it before anybody is sent to bind one.
void withBindings(BaseViewController &from, const std::function<void()> &next);

/// For what needs a vehicle. Without any the user binds one first, and `next` goes on from there.
void withVehicle(BaseViewController &from, const std::function<void(BaseViewController &screen)> &next);
/// For what needs a licence. Without any it leads to binding one instead.
void withLicence(BaseViewController &from, const std::function<void()> &next);

/// Where the home page's tile leads: each vehicle as a card; or to binding the first one.
void openHomeCars(BaseViewController &from);

/// The personal centre's lists. Without anything in them they begin with binding.
void openMyCars(BaseViewController &from);
void openMyDrivers(BaseViewController &from);

/// Asks whether the licence's contact details may be changed, then leads through the notice to their form. Without a
/// licence it leads to binding one.
void changeLicenceContact(BaseViewController &from);

/// The same for a vehicle that has been chosen.
void changeVehicleContact(BaseViewController &from, const vehsData &vehicle);

/// Which transport unit the user drives for.
void openBindingUnits(BaseViewController &from);

/// What stands behind the licence's points, as a line of cards.
void openScoreDetail(BaseViewController &from, const QList<DriveLicenseVioResult> &violations);
