#pragma once

#include "stage/particles/ParticleSystem.h"
#include "stage/rendering/LineRenderer.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// One version of the trail behind a ball. Each strength of stroke has a version of its own.
class TrailVisualController final : public Platform::Behaviour {
public:
    void ShowTrail();
    void ClearTrail();
    // Stops adding points to the trail. Each existing point disappears `time` seconds after it was added.
    void UpdateFadeTime(float time);

    void PlayParticles();
    void StopParticles();
    void ClearTrailRenderers();

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("particles", self.particles, Platform::MayBeMissing);
        visit("trailRenderers", self.trailRenderers, Platform::MayBeMissing);
    }

private:
    std::vector<Platform::Ref<Platform::ParticleSystem>> particles;
    std::vector<Platform::Ref<Platform::TrailRenderer>> trailRenderers;
    // How long the trails of the trailRenderers originally last, as set by the template. Saved before UpdateFadeTime
    // first changes these durations.
    std::vector<float> times;
};

}  // namespace Gameplay
