/*
 * Forwards calls on one shot to the behaviours that do the work. It stores nothing itself: each
 * call looks up the behaviour again through `Beside`, and the state stays there.
 * `SetupTargetGroup` must run before the calls that add players, opponents or court points,
 * because it creates the groups that receive them.
 */
#pragma once

#include "court/presentation/cameras/shots/CameraWinnerBallFollow.h"
#include "court/presentation/cameras/shots/VirtualCameraTargetGroup.h"
#include "stage/cameras/CameraConfiner.h"

namespace Gameplay {

// One camera shot of a rig. Gives access to the shot's other behaviours, which are on the same object.
class VirtualCamera final : public Platform::Behaviour {
public:
    Platform::CameraShot& Shot() const { return Beside<Platform::CameraShot>(); }
    VirtualCameraTargetGroup& TargetGroup() const { return Beside<VirtualCameraTargetGroup>(); }

    int Priority() const { return Shot().priority; }
    void SetPriority(int priority) { Shot().priority = priority; }
    // After `SetupTargetGroup`, this is the object that holds the whole-court group.
    Platform::SceneObject* LookAt() const { return Shot().lookAt.Get(); }
    void SetStandbyUpdate(Platform::CameraShot::Standby mode) { Shot().standby = mode; }

    void SetupTargetGroup(Platform::SceneObject& parent) { TargetGroup().Setup(parent); }
    WholeCourtInterestTargetGroup& WholeGroup() const { return TargetGroup().WholeGroup(); }
    void AddCourtInterestPointsToTargetGroup(const CourtInterestPointsHolder& points) {
        TargetGroup().AddCourtInterestPoints(points);
    }
    void AddPlayerToTargetGroup(Platform::SceneObject& player) { TargetGroup().AddPlayer(player); }
    void AddOpponentToTargetGroup(Platform::SceneObject& opponent) { TargetGroup().AddOpponent(opponent); }

    // Keeps the camera inside the box. At present, always returns true.
    bool SetConfiner(Platform::BoxCollider& box);

    void StartTracking(Platform::SceneObject& target);
    void StartRelaxing() { BallFollow().StartRelaxing(); }
    void SetRelaxingNormalizedTime(float time) { BallFollow().SetRelaxingNormalizedTime(time); }

private:
    // Requires a T on the same object, because the pointer is dereferenced directly. Returns a
    // mutable reference even from const functions, since the behaviour isn't part of this object's
    // own state.
    template <class T>
    T& Beside() const {
        return *Object().Get<T>();
    }
    CameraWinnerBallFollow& BallFollow() const { return Beside<CameraWinnerBallFollow>(); }
};

}  // namespace Gameplay
