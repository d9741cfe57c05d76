#pragma once

class ViewController;

/// The end of every registration: leads back to the sign-in, where nothing is left of an earlier user.
void finishRegistration(const ViewController &screen);
