#pragma once

#include "stage/particles/ParticleSystem.h"
#include "stage/rendering/LineRenderer.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// The trail behind a ball, for one strength of stroke.
class TrailVisualController final : public Platform::Behaviour {
public:
    void ShowTrail();
    void ClearTrail();
    // Ends the trail at its current position. Each of its points disappears `time` seconds after it was added.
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
    // The original durations of the trailRenderers, as set by the template. Saved before UpdateFadeTime first changes
    // them.
    std::vector<float> times;
};

}  // namespace Gameplay
