/*
 * Starts an arena's ambience and crowd loops on one sound source, and stops them again when its
 * object is destroyed.
 */
#pragma once

#include <memory>

#include "court/presentation/surroundings/IArenaAmbience.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

// Plays the arena's background sounds until this object is destroyed.
class AmbiencePlayer final : public Platform::Behaviour {
public:
    void Setup(std::shared_ptr<Audio::IArenaAmbience> player, Platform::SceneObject& crowd) {
        ambiencePlayer = std::move(player);
        crowdObject = &crowd;
    }
    // Setup must come first, because both members are dereferenced here.
    void Play() {
        playing = true;
        ambiencePlayer->PlayArenaAmbience(*crowdObject);
        ambiencePlayer->PlayCrowdLoops(*crowdObject);
    }

    void OnDestroyed() override {
        // Without Play there is nothing to stop, and ambiencePlayer may still be null.
        if (!playing) return;
        ambiencePlayer->ResetAllRTCP();
        // The crowd object may be destroyed before this one. Get passes a pointer on without
        // dereferencing it.
        ambiencePlayer->StopArenaAmbience(crowdObject.Get());
        ambiencePlayer->StopCrowdLoops(crowdObject.Get());
    }

private:
    std::shared_ptr<Audio::IArenaAmbience> ambiencePlayer;
    Platform::Ref<Platform::SceneObject> crowdObject;
    bool playing = false;
};

}  // namespace Gameplay
