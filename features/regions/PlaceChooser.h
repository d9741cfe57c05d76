// Lists of places to go to, with how far they are: to choose from, or only to look at.
#pragma once

#include "core/Reply.h"
#include "features/regions/DirectoryModel.h"
#include "features/regions/regions.h"

/// A place, or under a name of their own several that belong together, such as the exam sites of an area.
struct PlaceChoice
{
    QString code, name;
    QList<DirectoryModel> places;
};

struct PlaceChooser
{
    QString title;
    SiteKind kind = SiteKind::Office;
    /// What the list says when there is nothing, and toasts where a choice is missing.
    QString nothing = {}, missing = {};
    QString mapTitle = {}; // without it there is no map of them all

    /// Asks for the places. The phone's position is only known for sure with `isNear`.
    std::function<void(const std::optional<Coordinate> &phone, const Answer<QList<PlaceChoice>> &answer)> find;
    /// The platform wants to know where the phone is, and tells the distances itself.
    bool isNear = false;

    /// Without it there is nothing to choose. The screen wraps it in whileOpen().
    std::function<void(const PlaceChoice &choice)> chosen = {};
    QString current = {}; // the code of the choice so far
    /// What a button says that goes on with the choice. Without it a choice goes back at once.
    QString next = {};
};
void choosePlace(BaseViewController &from, PlaceChooser chooser);

/// Makes a choice of every place that the platform lists.
Answer<QList<ServiceMapData>> placesFor(const Answer<QList<PlaceChoice>> &answer);
