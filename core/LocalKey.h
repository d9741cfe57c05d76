#pragma once

// The key of this installation: what is sealed with it can be read nowhere else.
QByteArray localKey();

// Stands for a name that tells who somebody is, wherever files and settings have one. Nobody who lists them can tell
// it, nor try it out without the key.
QString keyedName(const QString &name);
