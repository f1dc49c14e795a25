#include "court/presentation/crowd/AudienceManager.h"

#include <random>

#include "platform/loop/Engine.h"

namespace Arenas {

void AudienceManager::GatherPeople(const Platform::SceneObject& rootNode) {
    std::vector<AudiencePerson*> people;
    rootNode.CollectInChildren(people, true);
    peopleArray.assign(people.begin(), people.end());
}

void AudienceManager::TriggerAnimation(const std::vector<int32_t>& tracks, float percentAffected, bool loop,
                                       bool restartIdle) {
    auto& random = GetEngine().random;
    std::uniform_real_distribution<float> share(0.0f, 1.0f);
    std::uniform_int_distribution<size_t> choice(0, tracks.size() - 1);
    for (const auto& person : peopleArray) {
        if (!person || share(random) > percentAffected) continue;
        if (restartIdle) person->StartIdleTrack();
        person->TriggerAnimation(tracks[choice(random)], loop);
    }
}

}  // namespace Arenas
