#pragma once

#include "court/presentation/crowd/AudiencePerson.h"

namespace Arenas {

// All spectators of an arena.
class AudienceManager final : public Platform::Behaviour {
public:
    // Lets a share of them each do one of the things, which are not to be empty.
    void TriggerAnimation(const std::vector<int32_t>& tracks, float percentAffected, bool loop, bool restartIdle);

    // Those below the root, as they are now.
    void GatherPeople(const Platform::SceneObject& rootNode);

private:
    std::vector<Platform::Ref<AudiencePerson>> peopleArray;
};

}  // namespace Arenas
