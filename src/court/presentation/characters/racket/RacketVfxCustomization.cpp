/*
 * Switches the optional effects of a racket string and stores the names of its hit effects.
 * OnCreated gathers the renderers in one list, which SetVisible goes through. The trail isn't in
 * this list and has its own switch.
 */
#include "court/presentation/characters/racket/RacketVfxCustomization.h"

namespace Gameplay {

void RacketVfxCustomization::OnCreated() {
    if (shadowRenderer) allRenderers.push_back(shadowRenderer);
    if (decalRenderer) allRenderers.push_back(decalRenderer);
    allRenderers.insert(allRenderers.end(), legacyRenderers.begin(), legacyRenderers.end());
}

void RacketVfxCustomization::ToggleStringTrail(bool enabled) {
    if (!trailRenderer) return;
    // The old trail is cleared only when a disabled trail is enabled. Enabling it twice doesn't
    // erase what it is drawing.
    if (enabled && !trailRenderer->IsEnabled()) trailRenderer->Clear();
    trailRenderer->SetEnabled(enabled);
}

void RacketVfxCustomization::RunGhostEffect(float timeToReachBall) {
    if (GhostEffectVisual) GhostEffectVisual->Run(true, timeToReachBall);
}

void RacketVfxCustomization::SetVisible(bool visible) {
    // Legacy renderers enter the list unchecked, so each entry is checked here.
    for (const auto& renderer : allRenderers) {
        if (renderer) renderer->SetEnabled(visible);
    }
}

void RacketVfxCustomization::SetHitVFX(std::string playerName, std::string opponentName) {
    playerStrongHitName = std::move(playerName);
    opponentStrongHitName = std::move(opponentName);
}

void RacketVfxCustomization::SetDecalMaterial(std::shared_ptr<Platform::Material> material) {
    // Call this only if there is a decal renderer. Its whole material list is replaced by this one
    // material.
    decalRenderer->materials = {std::move(material)};
}

void RacketVfxCustomization::SetShadowMaterial(std::shared_ptr<Platform::Material> material) {
    shadowRenderer->materials = {std::move(material)};
}

}  // namespace Gameplay
