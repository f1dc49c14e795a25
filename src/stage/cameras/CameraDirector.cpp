/*
 * Each update picks a shot from the stage's list, updates the shots that are visible or due on
 * standby, and then blends towards the chosen shot's state and writes the result to the camera.
 * The updates must come before the blend, because it reads the states that they store.
 */
#include "stage/cameras/CameraDirector.h"

#include <algorithm>

#include "stage/Stage.h"
#include "stage/rendering/Camera.h"

namespace Platform {

void CameraDirector::Update(float delta) {
    Camera* camera = Object().Get<Camera>();
    const Stage* stage = Stage::Of(GetEngine());
    if (!camera || !stage || stage->shots.empty()) return;
    const std::vector<CameraShot*>& shots = stage->shots;

    // If several camera shots have the highest priority, use the one that was enabled last.
    CameraShot* best = shots.front();
    for (CameraShot* shot : shots) best = shot->priority >= best->priority ? shot : best;
    if (live != best) {
        previous = live;
        live = best;
        // The first shot appears without a blend, because there is no earlier view to start from.
        blended = hasShown ? 0.0f : blendSeconds;
    }

    const float aspect = camera->Aspect();
    // With three shots, successive frames choose the indexes 1, 2 and 0.
    const size_t next = ++turn % shots.size();
    for (size_t i = 0; i < shots.size(); ++i) {
        CameraShot& shot = *shots[i];
        const bool seen = &shot == best || (IsBlending() && previous == &shot);
        const bool kept = shot.standby == CameraShot::Standby::Always ||
                          (shot.standby == CameraShot::Standby::RoundRobin && i == next);
        if (seen || kept) shot.UpdateState(aspect, delta);
    }

    blended = std::min(blended + delta, blendSeconds);
    const float share = blendSeconds > 0.0f ? blended / blendSeconds : 1.0f;
    // Eases in and out: a share of 0.25 becomes 0.0625 * 2.5, or about 0.16.
    const float smooth = share * share * (3.0f - 2.0f * share);
    // If the previous camera shot no longer exists, start from the view that was last shown.
    const CameraState from = previous ? previous->State() : shown;
    const CameraState to = CameraState::Blend(from, best->State(), smooth);
    if (!IsBlending()) previous = nullptr;
    // While a blend starts from `shown`, that view must stay unchanged, or the starting point
    // would move along with the result.
    if (previous || !IsBlending()) shown = to;
    hasShown = true;

    camera->Object().transform.SetPosition(to.FinalPosition());
    camera->Object().transform.SetRotation(to.FinalOrientation());
    camera->fieldOfView = to.lens.fieldOfView;
    camera->nearClip = to.lens.nearClip;
    camera->farClip = to.lens.farClip;
}

}  // namespace Platform
