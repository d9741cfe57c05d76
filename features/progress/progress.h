// How the user's applications get on. What other rooms and features may use.
#pragma once

#include "core/BaseServer.h"
#include "ui/BusinessStyle.h"

#include <QString>

#include <functional>

class BaseViewController;

void openProgress(BaseViewController &from);
/// Where whoever applied for something finds it.
inline constexpr ShownAt applications{"个人中心“网办进度”"};

/// What has just been handed in, or stands in the list.
struct FiledApplication
{
    QString fzjg;         // the office that has it
    QString businessType; // "1" a vehicle's, "2" a licence's, "4" any out of the list
    QString wwlsh;        // its serial number
    // What it is about: "1" a vehicle, "2" anything else that has steps, "3" an order of handled violations.
    QString ywlb = wwlsh.left(1);
};
/// The steps of one application.
void openProgressOf(BaseViewController &from, const FiledApplication &application);

/// An application that the server has just taken.
struct Submitted
{
    BusinessStyle style = {};
    QString name;                                               // what the business is called
    QString applicant;                                          // or the owner of the vehicle
    QString fzjg, wwlsh;                                        // its office and serial number
    std::function<void(BaseViewController &from)> showRecord{}; // for a button: what was applied for, once more
};
/// The last page of a business. The way back leads past the form, whose button must not send it again.
void openSubmitted(BaseViewController &from, const Submitted &application);
