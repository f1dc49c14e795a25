#pragma once

#include "stage/particles/ParticleEmitter.h"
#include "stage/ui/drawing/Graphic.h"

namespace Platform {

// Shows particles on a canvas, in the same drawing order as other graphics. The particles start at the pivot of the
// object's rectangle and fly upwards, or in another direction if the object is rotated.
class ParticleGraphic final : public Graphic, public ParticleEmitter {
public:
    explicit ParticleGraphic(std::shared_ptr<const ParticleSettings> settings);

    float unit = 100.0f;  // canvas units per metre, because the settings are in metres

    const std::shared_ptr<const Texture>& GetTexture() const override { return texture; }

    void OnCreated() override;
    void OnStart() override;
    void OnLateFrame() override;

protected:
    void Fill(UiMesh& mesh, const Canvas& canvas) override;

private:
    Origin GetOrigin() const override;

    std::shared_ptr<const Texture> texture;  // if null, soft dots are drawn
};

}  // namespace Platform
