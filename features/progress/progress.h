// How the user's applications get on. What other rooms and features may use.
#pragma once

#include <QString>

class BaseViewController;

void openProgress(BaseViewController &from);

/// What has just been handed in, or stands in the list.
struct FiledApplication
{
    QString fzjg;         // the office that has it
    QString businessType; // "1" a vehicle's, "2" a licence's
    QString wwlsh;        // its serial number
};
/// The steps of one application.
void openProgressOf(BaseViewController &from, const FiledApplication &application);
