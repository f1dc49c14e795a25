#pragma once

#include "court/presentation/crowd/AudiencePerson.h"

namespace Arenas {

// Animates all spectators of an arena.
class AudienceManager final : public Platform::Behaviour {
public:
    // Makes a random share of the spectators react, each with a random one of `tracks`, which must not be empty.
    void TriggerAnimation(const std::vector<int32_t>& tracks, float percentAffected, bool loop, bool restartIdle);

    // Collects all spectators below the root. Those added later aren't animated.
    void GatherPeople(const Platform::SceneObject& rootNode);

private:
    std::vector<Platform::Ref<AudiencePerson>> peopleArray;
};

}  // namespace Arenas
