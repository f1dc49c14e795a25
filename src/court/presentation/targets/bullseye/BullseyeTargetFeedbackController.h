#pragma once

#include <algorithm>
#include <array>

#include "platform/scene/SceneObject.h"
#include "stage/particles/ParticleSystem.h"

namespace Gameplay {

// The particle effects of a target: one group for each ring that a ball can hit, and one for a miss.
class BullseyeTargetFeedbackController final : public Platform::Behaviour {
public:
    // `ring` is the ring that was hit, from 0 (the innermost) to 2. `radius` is the radius of the whole target.
    void PlayHit(int32_t ring, float radius) { FxPlay(ring == 0 ? HitA : ring == 1 ? HitB : HitC, radius); }
    void PlayMiss(float radius) { FxPlay(Miss, radius); }
    bool IsAnimating() const {
        return std::ranges::any_of(effects, [](const Effects& group) {
            return std::ranges::any_of(group, [](const auto& effect) { return effect->IsPlaying(); });
        });
    }

    void OnCreated() override {
        for (const Effects& group : effects) {
            for (const auto& effect : group) effect->Stop();
        }
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("targetHitA", self.effects[HitA]);
        visit("targetHitB", self.effects[HitB]);
        visit("targetHitC", self.effects[HitC]);
        visit("targetMiss", self.effects[Miss]);
    }

private:
    enum Group { HitA, HitB, HitC, Miss };
    using Effects = std::vector<Platform::Ref<Platform::ParticleSystem>>;

    void FxPlay(Group group, float radius) {
        Object().transform.localScale = {radius, 1.0f, radius};
        for (const auto& effect : effects[group]) effect->Play();
    }

    std::array<Effects, 4> effects;
};

}  // namespace Gameplay
