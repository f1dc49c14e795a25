#pragma once

#include "stage/Stage.h"

namespace Platform {

// Lets one group of sounds be heard from its object.
class AudioSource final : public Behaviour {
public:
    explicit AudioSource(std::string group = {}) : group(std::move(group)) {}

    std::string group;

    // From its start.
    void Play() {
        Stop();
        voice = Manager().PlaySound(group, 1.0f, &Object(), pitch);
    }
    void Stop() { Manager().Mixer().Stop(voice); }
    float Pitch() const { return pitch; }
    void SetPitch(float value) {
        if (value == std::exchange(pitch, value)) return;
        Manager().Mixer().SetPitch(voice, value);
    }

    void OnDestroyed() override { Stop(); }

private:
    AudioManager& Manager() const { return Stage::Of(GetEngine())->audio; }

    SoundMixer::Voice voice = 0;
    float pitch = 1.0f;
};

}  // namespace Platform
