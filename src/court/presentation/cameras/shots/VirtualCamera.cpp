/*
 * Passes the confining box and the tracking target on to the behaviours beside this one. Tracking
 * starts before its target is set.
 */
#include "court/presentation/cameras/shots/VirtualCamera.h"

namespace Gameplay {

bool VirtualCamera::SetConfiner(Platform::BoxCollider& box) {
    auto& confiner = Beside<Platform::CameraConfiner>();
    confiner.volume = &box;
    return confiner.IsValid();
}

void VirtualCamera::StartTracking(Platform::SceneObject& target) {
    BallFollow().StartTracking();
    BallFollow().SetTrackingTarget(target);
}

}  // namespace Gameplay
