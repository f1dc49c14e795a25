#pragma once

#include "court/presentation/characters/racket/RacketParts.h"
#include "court/presentation/characters/racket/RacketVfxCustomization.h"

namespace Gameplay {

// A racket that is assembled from a frame, a grip, and the visual effects of its racket string.
class RacketAssembler final : public Platform::Behaviour {
public:
    Platform::Ref<RacketFrameCustomization> RacketFrame;

    // Attaches the frame, the grip and the effects as children of this object. `effects` may be null.
    RacketAssembler& SetMeshes(Platform::SceneObject& frame, Platform::SceneObject& grip,
                               Platform::SceneObject* effects);
    RacketAssembler& SetRacketMaterials(const std::shared_ptr<Platform::Material>& frame,
                                        const std::shared_ptr<Platform::Material>& string,
                                        const std::shared_ptr<Platform::Material>& grip);

    void ToggleShadow(bool enabled);
    void SetAlpha(float alpha);
    void SetLayer(int layer);
    void SetVisible(bool visible);
    void ToggleVFX(bool enabled);
    RacketVfxCustomization* GetRacketVfxCustomization() const { return racketVfx.Get(); }

private:
    Platform::Ref<RacketGripCustomization> racketGrip;
    Platform::Ref<RacketVfxCustomization> racketVfx;
};

}  // namespace Gameplay
