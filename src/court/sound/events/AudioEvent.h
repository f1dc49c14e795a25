#pragma once

#include <string>

#include "stage/sound/AudioManager.h"

namespace Audio {

// Plays a sound from the group with the name SoundGroup. An event without a group is empty, and plays nothing.
struct AudioEvent {
    std::string SoundGroup;

    explicit operator bool() const { return !SoundGroup.empty(); }

    // Plays the sound at the position of the source, if a source is given. volumePercentage is a fraction of the
    // group's volume.
    Platform::SoundMixer::Voice Post(Platform::AudioManager& audio, Platform::SceneObject* source,
                                     float volumePercentage) const {
        return *this ? audio.PlaySound(SoundGroup, volumePercentage, source) : 0;
    }
    // Stops all sounds of the group, even those that another event has started.
    void Stop(Platform::AudioManager& audio) const {
        if (*this) audio.StopGroup(SoundGroup);
    }
};

// Plays a sound whose volume depends on a value from 0 to 1, such as the crowd's excitement about a rally. Each time
// the value is set, `answer` is played. The higher the value, the louder the sound.
struct AudioRtcp {
    AudioEvent answer;
    float threshold = 0.0f;  // silent up to this value

    void SetValueForObject(Platform::AudioManager& audio, float value, Platform::SceneObject* source) const {
        if (value > threshold) answer.Post(audio, source, 0.5f + 0.5f * value);
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("answer", self.answer.SoundGroup);
        visit("threshold", self.threshold);
    }
};

}  // namespace Audio
