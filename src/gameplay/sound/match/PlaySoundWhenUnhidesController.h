#pragma once

#include "gameplay/sound/events/AudioPlayer.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Lets its object be heard each time it is shown.
class PlaySoundWhenUnhidesController final : public Platform::Behaviour {
public:
    explicit PlaySoundWhenUnhidesController(Audio::AudioEvent source) : source(std::move(source)) {}
    void OnEnabled() override { Audio::AudioPlayer(GetEngine()).PostEvent(source, &Object()); }

private:
    const Audio::AudioEvent source;
};

}  // namespace Gameplay
