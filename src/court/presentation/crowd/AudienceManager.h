#pragma once

#include "court/presentation/crowd/AudiencePerson.h"

namespace Arenas {

// Animates all spectators of an arena.
class AudienceManager final : public Platform::Behaviour {
public:
    // Makes some spectators react, each with a random animation from `tracks`. `percentAffected` is the fraction of
    // spectators who react, from 0 to 1. `tracks` must not be empty.
    void TriggerAnimation(const std::vector<int32_t>& tracks, float percentAffected, bool loop, bool restartIdle);

    // Finds all spectators below `rootNode`. Spectators that are added later aren't animated.
    void GatherPeople(const Platform::SceneObject& rootNode);

private:
    std::vector<Platform::Ref<AudiencePerson>> peopleArray;
};

}  // namespace Arenas
