#pragma once

#include "ecs/components/Team.h"
#include "platform/math/Vector3.h"

namespace Platform {
class Camera;
class SceneObject;
}  // namespace Platform

namespace Gameplay {

enum class CameraMode : int32_t { DisabledCamera, ServingCamera, RallyCamera };

// The rig that films a match.
class ICamera {
public:
    virtual ~ICamera() = default;

    virtual Platform::Camera& Camera() const = 0;
    virtual CameraMode Mode() const = 0;
    virtual void SetMode(CameraMode mode) = 0;
    // Points on the court that the rig looks towards and follows.
    virtual Platform::Vector3 LookAt() const = 0;
    virtual void SetLookAt(Platform::Vector3 point) = 0;
    virtual Platform::Vector3 Follow() const = 0;
    virtual void SetFollow(Platform::Vector3 point) = 0;

    // The service box that it has to show.
    virtual void SetServingInterestPoints(CourtSide courtSide, HalfCourtSide halfCourtSide) = 0;
    // It keeps a winning ball in the picture, and then comes back, as far as the time from 0 to 1 says.
    virtual void StartTracking(Platform::SceneObject& target) = 0;
    virtual void StartRelaxing() = 0;
    virtual void SetRelaxingNormalizedTime(float time) = 0;
    // It comes nearer to whoever has won a point; nobody lets it go back.
    virtual void ShowWinner(Platform::SceneObject*) {}
    // Whether it shows the court as players play on it, so that signs over them stand upright.
    virtual bool IsAtRest() const { return true; }

    virtual void SetOpponentTransform(Platform::SceneObject& opponent) = 0;
    virtual void SetPlayerTransform(Platform::SceneObject& player) = 0;
    // For rigs that steer the height of the opponent in the picture; others throw.
    virtual void SetAngleControllerScreenHeightOffset(float offset) = 0;
};

// The part of a rig that keeps what it follows in the middle of the picture.
class ICameraFollowCentralizer {
public:
    virtual ~ICameraFollowCentralizer() = default;
    virtual void SetUpdatingPosition(bool updating) = 0;
    // The correction to the side that it has gathered.
    virtual void SetX(float x) = 0;
    virtual void SetFollowingPlayer(bool following) = 0;
};

}  // namespace Gameplay
