#pragma once

#include "ui/RootContainer.h"

#include <QStringList>

/// Stands in for the app's frame and writes down what a screen asks of it.
class QuietFrame : public RootContainer
{
public:
    QStringList asked;

    static QString name(Overlay overlay)
    {
        return QStringList{"no overlay", "sign-in", "lock", "lock with fingerprint"}[int(overlay)];
    }

    void showController(Overlay overlay) override { asked << name(overlay); }
    void setupTabbarController() override { asked << "new tabs"; }
    void selectTab(std::size_t index) override { asked << "tab " + QString::number(index); }
    void reloadHome() override { asked << "home"; }
    void showTimeOutGesture() override { asked << "lock after time-out"; }
    void removeTimeOutGesture() override { asked << "no lock after time-out"; }
    void autoLogin() override { asked << "silent sign-in"; }
    void signOut() override { asked << "sign-out"; }
    void expectSession() override { asked << "session"; }
};
