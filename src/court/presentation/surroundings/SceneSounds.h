#pragma once

#include "stage/sound/AudioSource.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// When the ball stops, gradually lowers the pitch of this object's sound, so that it sounds like slow motion.
class GameplaySoundController final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::SceneObject> ball;
    float normalPitch = 1.0f, lowSlowMotionPitch = 0.4f;

    void OnCreated() override { source = Object().Get<Platform::AudioSource>(); }
    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("ball", self.ball, Platform::MayBeMissing);
        visit("normalPitch", self.normalPitch);
        visit("lowSlowMotionPitch", self.lowSlowMotionPitch);
    }

private:
    Platform::Ref<Platform::AudioSource> source;
    Platform::Vector3 lastPosition;
    int lastPositionEqualCount = 0;  // how many frames the ball has been standing still
};

// Plays the sound on this object whenever the object becomes active.
class PlaySoundWhenUnhidesController final : public Platform::Behaviour {
public:
    void OnEnabled() override { Object().Get<Platform::AudioSource>()->Play(); }
};

}  // namespace Gameplay
