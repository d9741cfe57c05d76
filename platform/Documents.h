#pragma once

// The app's own folders, made when first asked for and closed to other users of the machine.
// All lie in the folder that QIRO_HOME names, else where this system keeps an app's data.
QString documentsPath();
QString cachesPath();   // what can be had again from the server
QString settingsPath(); // preferences and keys

// From now on all of them are new ones that end with the app. Only the preferences come along, as a copy: nothing that
// is done meanwhile touches what was stored before.
void useTemporaryHome();

// The file as a whole or not at all: an interrupted or failed write leaves the old one.
bool saveFile(const QString &path, const QByteArray &contents);
std::optional<QByteArray> readFile(const QString &path);
