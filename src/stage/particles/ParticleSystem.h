#pragma once

#include "stage/particles/ParticleEmitter.h"
#include "stage/rendering/Renderer.h"

namespace Platform {

// Shows particles in the world, as small pictures that face the camera. When the object moves, particles that are
// already flying don't move with it. For particles on a canvas, use ParticleGraphic.
class ParticleSystem final : public Renderer, public ParticleEmitter {
public:
    using ParticleEmitter::ParticleEmitter;

    void OnEnabled() override;
    void OnStart() override;
    void OnLateFrame() override;
    int Order() const override { return 900; }
    void Draw(DrawList& list, const Camera& camera) override;

private:
    Origin GetOrigin() const override;

    Mesh mesh{"Particles"};
};

}  // namespace Platform
