#pragma once

#include <string>

#include "stage/sound/AudioManager.h"

namespace Audio {

// Something that is to be heard: the name of a group of sounds. Without a name it is unset, and nothing is heard.
struct AudioEvent {
    std::string SoundGroup;

    explicit operator bool() const { return !SoundGroup.empty(); }

    // From where the source is, if there is one; at a share of the group's volume.
    Platform::SoundMixer::Voice Post(Platform::AudioManager& audio, Platform::SceneObject* source,
                                     float volumePercentage) const {
        return *this ? audio.PlaySound(SoundGroup, volumePercentage, source) : 0;
    }
    // All of the group, whoever makes them.
    void Stop(Platform::AudioManager& audio) const {
        if (*this) audio.StopGroup(SoundGroup);
    }
};

// Something that the game measures, from 0 to 1, and that is answered aloud: the higher, the louder.
struct AudioRtcp {
    AudioEvent answer;
    float threshold = 0.0f;  // up to it nobody answers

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
