#pragma once

#include "stage/particles/ParticleEmitter.h"
#include "stage/rendering/Renderer.h"

namespace Platform {

// Sends out small pictures that fly by themselves. They stay in the world when the object moves on. On a canvas there
// is ParticleGraphic.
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
