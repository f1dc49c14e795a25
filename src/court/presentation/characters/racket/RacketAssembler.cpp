/*
 * Joins the separate models of a racket and passes each change on to its parts. SetMeshes must be
 * called before the materials, shadow, alpha, layer or visibility are changed, because the frame
 * and the grip are used without a check. The effects are optional, so they are checked before each
 * use.
 */
#include "court/presentation/characters/racket/RacketAssembler.h"

#include "stage/rendering/MeshRenderer.h"

namespace Gameplay {

RacketAssembler& RacketAssembler::SetMeshes(Platform::SceneObject& frame, Platform::SceneObject& grip,
                                            Platform::SceneObject* effects) {
    frame.SetParent(Object());
    grip.SetParent(Object());
    RacketFrame = frame.Get<RacketFrameCustomization>();
    racketGrip = grip.Get<RacketGripCustomization>();
    if (effects) {
        // The effects become a child of the frame, not of this object, so they follow the frame.
        effects->SetParent(frame);
        racketVfx = effects->Get<RacketVfxCustomization>();
    }
    return *this;
}

RacketAssembler& RacketAssembler::SetRacketMaterials(const std::shared_ptr<Platform::Material>& frame,
                                                     const std::shared_ptr<Platform::Material>& string,
                                                     const std::shared_ptr<Platform::Material>& grip) {
    RacketFrame->SetMaterials(frame, string);
    racketGrip->SetMaterials(grip);
    return *this;
}

void RacketAssembler::ToggleShadow(bool enabled) {
    RacketFrame->ToggleShadow(enabled);
    racketGrip->ToggleShadow(enabled);
}

// The alpha reaches only the frame and the grip, not the effects.
void RacketAssembler::SetAlpha(float alpha) {
    RacketFrame->SetAlpha(alpha);
    racketGrip->SetAlpha(alpha);
}

void RacketAssembler::SetLayer(int layer) {
    RacketFrame->SetLayer(layer);
    racketGrip->SetLayer(layer);
    if (!racketVfx) return;
    // The effects can contain several mesh renderers on different objects, so the layer is set on
    // the object of each one.
    std::vector<Platform::MeshRenderer*> renderers;
    racketVfx->Object().CollectInChildren(renderers);
    for (const Platform::MeshRenderer* renderer : renderers) renderer->Object().layer = layer;
}

void RacketAssembler::SetVisible(bool visible) {
    RacketFrame->SetVisible(visible);
    racketGrip->SetVisible(visible);
    if (racketVfx) racketVfx->SetVisible(visible);
}

void RacketAssembler::ToggleVFX(bool enabled) {
    // This switches the whole effects object, whereas SetVisible switches single renderers. The
    // effects show only if both allow it.
    if (racketVfx) racketVfx->Object().SetActive(enabled);
}

}  // namespace Gameplay
