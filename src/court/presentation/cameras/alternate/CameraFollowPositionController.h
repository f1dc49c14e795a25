#pragma once

#include "court/presentation/cameras/ICamera.h"
#include "platform/data/Fields.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Places the camera behind the point that it follows, and moves it sideways until this point is in the middle of the
// screen. The camera's height and distance depend on how far the point is from the net.
class CameraFollowPositionController final : public Platform::Behaviour, public ICameraFollowCentralizer {
public:
    // How many metres the view shifts towards the middle of the court when the player is at a sideline.
    float offsetToMiddleMax = 1.0f;

    void Setup(Platform::Camera& camera) { mainCamera = &camera; }
    void SetUpdatingPosition(bool updating) override { updatingPosition = updating; }
    void SetX(float x) override { xErrorAccumulator = x; }
    void SetFollowingPlayer(bool following) override { followingPlayer = following; }

    void CameraUpdate();
    void LateCameraUpdate();

    FIELDS(cameraFollow, adjustedCameraFollow, fixedOffset, atNetHeight, atEndCourtHeight, atNetDepth, atEndCourtDepth,
           lerpSpeed, xControllerP, xControllerI, centralOffsetLerpSpeed, onlyAdjustingFollow)

private:
    Platform::Vector3 AdjustedFollow() const;
    // Returns how far the camera must move sideways to show `place` in the middle of the screen.
    float Correction(Platform::Vector3 place, float side);

    Platform::Ref<Platform::SceneObject> cameraFollow, adjustedCameraFollow;
    Platform::Ref<Platform::Camera> mainCamera;
    Platform::Vector3 fixedOffset;
    float atNetHeight = 0.0f, atEndCourtHeight = 0.0f, atNetDepth = 0.0f, atEndCourtDepth = 0.0f;
    float lerpSpeed = 1.0f, centralOffsetLerpSpeed = 1.0f;  // fraction of the remaining way per frame
    float xControllerP = 0.0f, xControllerI = 0.0f;
    bool onlyAdjustingFollow = false, updatingPosition = true, followingPlayer = true;
    float xErrorAccumulator = 0.0f, currentCentralOffset = 0.0f;
};

}  // namespace Gameplay
