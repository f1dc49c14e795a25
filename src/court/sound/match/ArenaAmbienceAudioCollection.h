#pragma once

#include "court/presentation/surroundings/IArenaAmbience.h"
#include "court/sound/events/AudioPlayer.h"

namespace Audio {

// The sounds of an arena and its crowd. Each size of arena has its own collection.
struct ArenaAmbienceAudioCollection {
    AudioEvent playArenaAmbience, playCrowdApplause, playCrowdIdleLoop, playCrowdCheer;
    AudioRtcp matchProgression, crowdRallyIntensity, crowdOneShotIntensity;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("playArenaAmbience", self.playArenaAmbience.SoundGroup);
        visit("playCrowdApplause", self.playCrowdApplause.SoundGroup);
        visit("playCrowdIdleLoop", self.playCrowdIdleLoop.SoundGroup);
        visit("playCrowdCheer", self.playCrowdCheer.SoundGroup);
        visit("matchProgression", self.matchProgression);
        visit("crowdRallyIntensity", self.crowdRallyIntensity);
        visit("crowdOneShotIntensity", self.crowdOneShotIntensity);
    }

    class Player;
    // The collection must outlive the returned Player.
    Player GetPlayer(Platform::Engine& engine) const;
};

class ArenaAmbienceAudioCollection::Player final : public IArenaAmbience {
    using SceneObject = Platform::SceneObject;

public:
    Player(Platform::Engine& engine, const ArenaAmbienceAudioCollection& collection)
        : player(engine), collection(collection) {}

    void PlayArenaAmbience(SceneObject& source) override { player.PostEvent(collection.playArenaAmbience, &source); }
    void StopArenaAmbience(SceneObject*) override { player.StopEvent(collection.playArenaAmbience); }
    void PlayCrowdLoops(SceneObject& source) override { player.PostEvent(collection.playCrowdIdleLoop, &source); }
    void StopCrowdLoops(SceneObject*) override { player.StopEvent(collection.playCrowdIdleLoop); }
    void ResetAllRTCP() override {
        SetMatchProgressionRTCP(nullptr, 0.0f);
        SetCrowdIntensityRTCP(nullptr, 0.0f);
        SetCrowdOneShotIntensityRTCP(nullptr, 0.0f);
    }

    // Lets the crowd react to a point. `value` is how close the match is to its end, from 0 to 1.
    void SetMatchProgressionRTCP(SceneObject* source, float value) const {
        player.SetRtcpValue(collection.matchProgression, value, source);
    }
    // The next two functions let the crowd react to a rally. `value` is the crowd's excitement, from 0 to 1.
    void SetCrowdIntensityRTCP(SceneObject* source, float value) const {
        player.SetRtcpValue(collection.crowdRallyIntensity, value, source);
    }
    void SetCrowdOneShotIntensityRTCP(SceneObject* source, float value) const {
        player.SetRtcpValue(collection.crowdOneShotIntensity, value, source);
    }

private:
    AudioPlayer player;
    const ArenaAmbienceAudioCollection& collection;
};

inline ArenaAmbienceAudioCollection::Player ArenaAmbienceAudioCollection::GetPlayer(Platform::Engine& engine) const {
    return {engine, *this};
}

}  // namespace Audio
