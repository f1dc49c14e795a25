#pragma once

#include "court/presentation/ball/BallTrailForce.h"
#include "court/presentation/ball/trails/TrailVisualController.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// The trail of a single stroke, in one version for each strength of stroke. Only one version is visible at a time. When
// the ball is hit again, this trail stays in place and fades out, while another TrailGroupController draws the new
// stroke's trail.
class TrailGroupController final : public Platform::Behaviour {
public:
    bool IsShowing() const { return showing; }
    bool IsFading() const { return fading; }  // while fading, IsShowing is true, too

    // Shows the trail for a stroke of this strength. Does nothing if the group already shows a trail.
    void SpawnNewTrail(BallTrailForce force);
    void HideTrail();
    void ClearTrails();

    void OnCreated() override;

    FIELDS(weakTrail, mediumTrail, strongTrail, superStrongTrail, specialTrail)

private:
    using Trail = Platform::Ref<TrailVisualController>;

    Platform::Task<> ClearAfter(float seconds);

    Trail weakTrail, mediumTrail, strongTrail, superStrongTrail, specialTrail;
    Platform::Ref<Platform::SceneObject> parent;  // the ball, which the trail follows until it fades
    Trail activeTrail;
    Platform::RoutineHandle fade;
    bool showing = false, fading = false;
};

}  // namespace Gameplay
