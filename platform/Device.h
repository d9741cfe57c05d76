#pragma once

// What the app may tell about the phone it runs on.
struct Device
{
    QString name;          // as its owner calls it
    QString model;         // as its maker calls it
    QString systemName;    // without the version
    QString systemVersion; // begins with a number

    static const Device &current();
};
