#pragma once

#include <memory>

class QString;
class QmlItem;

/// A short sound of the app's own, by its name, such as "shake_match". What plays it comes in with the first one. A
/// phone that can't play stays silent.
class Sound
{
public:
    explicit Sound(const QString &name);
    ~Sound();

    void play();

private:
    std::unique_ptr<QmlItem> player_;
};
