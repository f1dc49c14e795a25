#pragma once

#include "stage/particles/ParticleEmitter.h"
#include "stage/ui/drawing/Graphic.h"

namespace Platform {

// Particles on a canvas, in the order of its other graphics. They begin at the pivot of its rectangle and fly upwards,
// or where the object's own turn points.
class ParticleGraphic final : public Graphic, public ParticleEmitter {
public:
    explicit ParticleGraphic(std::shared_ptr<const ParticleSettings> settings);

    float unit = 100.0f;  // of the canvas, for a metre of the settings

    const std::shared_ptr<const Texture>& GetTexture() const override { return texture; }

    void OnCreated() override;
    void OnStart() override;
    void OnLateFrame() override;

protected:
    void Fill(UiMesh& mesh, const Canvas& canvas) override;

private:
    Origin GetOrigin() const override;

    std::shared_ptr<const Texture> texture;  // none: soft dots
};

}  // namespace Platform
