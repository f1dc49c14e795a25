#pragma once

#include "court/presentation/ball/BallTrailForce.h"
#include "court/presentation/ball/trails/TrailVisualController.h"
#include "platform/data/Fields.h"

namespace Gameplay {

// A trail of each force, of which one is seen. When the ball is struck anew its trail stays behind and fades where it
// hangs, while another group follows the ball.
class TrailGroupController final : public Platform::Behaviour {
public:
    bool IsShowing() const { return showing; }
    bool IsFading() const { return fading; }  // still shows, too

    // Nothing while another trail shows.
    void SpawnNewTrail(BallTrailForce force);
    void HideTrail();
    void ClearTrails();

    void OnCreated() override;

    FIELDS(weakTrail, mediumTrail, strongTrail, superStrongTrail, specialTrail)

private:
    using Trail = Platform::Ref<TrailVisualController>;

    Platform::Task<> ClearAfter(float seconds);

    Trail weakTrail, mediumTrail, strongTrail, superStrongTrail, specialTrail;
    Platform::Ref<Platform::SceneObject> parent;  // whom it follows unless it fades
    Trail activeTrail;
    Platform::RoutineHandle fade;
    bool showing = false, fading = false;
};

}  // namespace Gameplay
