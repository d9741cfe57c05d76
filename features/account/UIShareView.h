#pragma once

#include "platform/View.h"

class BaseViewController;

/// Where friends get the app.
QString downloadPage();

/// Offers the ways of telling friends about it: a text message, and the outside apps that are installed.
void shareApp(BaseViewController &from);
