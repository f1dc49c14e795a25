#pragma once

#include "stage/particles/ParticleSystem.h"
#include "stage/rendering/LineRenderer.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// One look of the trail behind a ball.
class TrailVisualController final : public Platform::Behaviour {
public:
    void ShowTrail();
    void ClearTrail();
    // It ends where it is, and each point is forgotten after so many seconds as long as it shows.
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
    std::vector<float> times;  // of the trailRenderers in the template, once they have others
};

}  // namespace Gameplay
