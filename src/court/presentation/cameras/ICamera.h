#pragma once

#include "ecs/components/Team.h"
#include "platform/math/Vector3.h"

namespace Platform {
class Camera;
class SceneObject;
}  // namespace Platform

namespace Gameplay {

enum class CameraMode : int32_t { DisabledCamera, ServingCamera, RallyCamera };

// Controls the camera that films a match.
class ICamera {
public:
    virtual ~ICamera() = default;

    virtual Platform::Camera& Camera() const = 0;
    virtual CameraMode Mode() const = 0;
    virtual void SetMode(CameraMode mode) = 0;
    // LookAt is the point on the court that the camera looks at. Follow is the point with which the camera moves.
    virtual Platform::Vector3 LookAt() const = 0;
    virtual void SetLookAt(Platform::Vector3 point) = 0;
    virtual Platform::Vector3 Follow() const = 0;
    virtual void SetFollow(Platform::Vector3 point) = 0;

    // Sets the service box that must be in view during the next serve.
    virtual void SetServingInterestPoints(CourtSide courtSide, HalfCourtSide halfCourtSide) = 0;
    // StartTracking moves the camera to keep a flying ball in view. StartRelaxing begins the return to the usual view,
    // and SetRelaxingNormalizedTime sets the progress of this return from 0 to 1.
    virtual void StartTracking(Platform::SceneObject& target) = 0;
    virtual void StartRelaxing() = 0;
    virtual void SetRelaxingNormalizedTime(float time) = 0;
    // Moves the camera closer to the player who has won the point. Pass null to move the camera back.
    virtual void ShowWinner(Platform::SceneObject*) {}
    // Returns whether the rig shows the usual view of the court. In any other view, signs above the players are hidden,
    // because they couldn't be read.
    virtual bool IsAtRest() const { return true; }

    virtual void SetOpponentTransform(Platform::SceneObject& opponent) = 0;
    virtual void SetPlayerTransform(Platform::SceneObject& player) = 0;
    // Tilts the camera, so that the opponent appears higher or lower on the screen. Throws an exception if the rig
    // can't do this.
    virtual void SetAngleControllerScreenHeightOffset(float offset) = 0;
};

// The part of a camera rig that keeps the followed point in the middle of the screen.
class ICameraFollowCentralizer {
public:
    virtual ~ICameraFollowCentralizer() = default;
    virtual void SetUpdatingPosition(bool updating) = 0;
    // Sets the sideways correction of the camera's position that has accumulated so far. Pass 0 to start again without
    // a correction.
    virtual void SetX(float x) = 0;
    virtual void SetFollowingPlayer(bool following) = 0;
};

}  // namespace Gameplay
