#include "court/presentation/ball/trails/TrailGroupController.h"

#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

void TrailGroupController::OnCreated() { parent = Object().Parent(); }

void TrailGroupController::SpawnNewTrail(BallTrailForce force) {
    if (showing || fading) return;
    switch (force) {
        case BallTrailForce::Weak: activeTrail = weakTrail; break;
        case BallTrailForce::Medium: activeTrail = mediumTrail; break;
        case BallTrailForce::Strong: activeTrail = strongTrail; break;
        case BallTrailForce::SuperStrong: activeTrail = superStrongTrail; break;
        case BallTrailForce::Special: activeTrail = specialTrail; break;
        default: break;
    }
    if (!activeTrail) return;
    Object().SetActive(true);
    Object().transform.localPosition = {};
    activeTrail->ShowTrail();
    showing = true;
}

void TrailGroupController::HideTrail() {
    constexpr float FadeSeconds = 0.5f;
    if (!activeTrail) {
        showing = false;
        Object().SetActive(false);
        return;
    }
    const Platform::Vector3 place = Object().transform.Position();
    Object().MoveTo(Object().GetScene());
    Object().transform.localPosition = place;
    fading = true;
    activeTrail->UpdateFadeTime(FadeSeconds);
    fade = StartRoutine(ClearAfter(FadeSeconds));
}

Platform::Task<> TrailGroupController::ClearAfter(float seconds) {
    co_await GetEngine().Seconds(seconds);
    ClearTrails();
}

void TrailGroupController::ClearTrails() {
    if (!Object().IsActiveInHierarchy()) return;
    fade.Stop();
    for (const Trail& trail : {weakTrail, mediumTrail, strongTrail, superStrongTrail, specialTrail}) {
        trail->ClearTrail();
    }
    showing = fading = false;
    activeTrail = nullptr;
    if (parent) Object().SetParent(*parent);
    Object().SetActive(false);
}

}  // namespace Gameplay
