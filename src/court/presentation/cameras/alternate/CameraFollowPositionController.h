#pragma once

#include "court/presentation/cameras/ICamera.h"
#include "platform/data/Fields.h"
#include "stage/rendering/Camera.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Goes behind what a camera follows: higher and further away by how deep in the court that is, and to the side until it
// stands in the middle of the picture.
class CameraFollowPositionController final : public Platform::Behaviour, public ICameraFollowCentralizer {
public:
    float offsetToMiddleMax = 1.0f;  // metres by which it looks past a player at the side line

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
    // To the side, so that the place comes to the picture's middle.
    float Correction(Platform::Vector3 place, float side);

    Platform::Ref<Platform::SceneObject> cameraFollow, adjustedCameraFollow;
    Platform::Ref<Platform::Camera> mainCamera;
    Platform::Vector3 fixedOffset;
    float atNetHeight = 0.0f, atEndCourtHeight = 0.0f, atNetDepth = 0.0f, atEndCourtDepth = 0.0f;
    float lerpSpeed = 1.0f, centralOffsetLerpSpeed = 1.0f;  // shares of the way that it goes in a frame
    float xControllerP = 0.0f, xControllerI = 0.0f;
    bool onlyAdjustingFollow = false, updatingPosition = true, followingPlayer = true;
    float xErrorAccumulator = 0.0f, currentCentralOffset = 0.0f;
};

}  // namespace Gameplay
