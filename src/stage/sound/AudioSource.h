#pragma once

#include "stage/Stage.h"

namespace Platform {

// Plays sounds of one group. They come from the position of this behaviour's object.
class AudioSource final : public Behaviour {
public:
    explicit AudioSource(std::string group = {}) : group(std::move(group)) {}

    std::string group;

    // Plays a sound of the group, and stops the previous one.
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
