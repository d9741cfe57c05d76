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

/// Where the home page's tile leads: each vehicle as a card; or to binding the first one.
void openHomeCars(BaseViewController &from);

/// The personal centre's lists. Without anything in them they begin with binding.
void openMyCars(BaseViewController &from);
void openMyDrivers(BaseViewController &from);

/// Binds a vehicle for a business that needs one, and goes on with that business. The title is that of the screen where
/// the business has its vehicle chosen.
void bindCarFor(BaseViewController &from, BusinessStyle style, const QString &title);
/// The same for what needs a licence: without any it leads to binding one.
void withLicence(BaseViewController &from, const std::function<void()> &next);

/// Asks whether the licence's contact details may be changed, then leads through the notice to their form. Without a
/// licence it leads to binding one.
void changeLicenceContact(BaseViewController &from);

/// The same for a vehicle that has been chosen.
void changeVehicleContact(BaseViewController &from, const vehsData &vehicle);

/// Which transport unit the user drives for.
void openBindingUnits(BaseViewController &from);

/// What stands behind the licence's points, as a line of cards.
void openScoreDetail(BaseViewController &from, const QList<DriveLicenseVioResult> &violations);
