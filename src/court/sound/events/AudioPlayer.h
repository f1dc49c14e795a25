#pragma once

#include "court/sound/events/AudioEvent.h"

namespace Platform {
class Engine;
}

namespace Audio {

// Plays and stops audio events. The engine must have a Platform::Stage.
class AudioPlayer {
public:
    explicit AudioPlayer(Platform::Engine& engine);

    Platform::SoundMixer::Voice PostEvent(const AudioEvent& event, Platform::SceneObject* source = nullptr,
                                          float volumePercentage = 1.0f) const {
        return event.Post(*audio, source, volumePercentage);
    }
    void StopEvent(const AudioEvent& event) const { event.Stop(*audio); }
    void SetRtcpValue(const AudioRtcp& parameter, float value, Platform::SceneObject* source) const {
        parameter.SetValueForObject(*audio, value, source);
    }

    Platform::Engine& GetEngine() const { return *engine; }
    Platform::AudioManager& Manager() const { return *audio; }

private:
    Platform::Engine* engine;
    Platform::AudioManager* audio;
};

}  // namespace Audio
