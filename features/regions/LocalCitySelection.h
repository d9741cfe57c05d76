#pragma once

#include <QString>

/// The city whose server answers a guest. It survives restarts and sign-outs until another one is chosen.
namespace LocalCitySelection {

QString city();
QString fzjg(); // its issuing office
QString url();  // its server, as the platform names it

/// Whether a guest may come in without choosing.
bool isComplete();
void choose(const QString &city, const QString &fzjg, const QString &url);

} // namespace LocalCitySelection
