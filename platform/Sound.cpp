#include "platform/Sound.h"

#include "platform/Qml.h"

namespace {

constexpr char source[] = R"(
import QtQuick
import QtMultimedia
Item {
    property alias sound: effect.source
    function play() { effect.play() }
    SoundEffect { id: effect }
})";

} // namespace

Sound::Sound(const QString &name) : player_(std::make_unique<QmlItem>(source, nullptr))
{
    if (player_->item())
        player_->set("sound", QUrl("qrc:/assets/" + name + ".wav"));
    else
        qWarning("No sounds here: %s", qPrintable(player_->error()));
}

Sound::~Sound() = default;

void Sound::play()
{
    if (player_->item())
        player_->call("play");
}
