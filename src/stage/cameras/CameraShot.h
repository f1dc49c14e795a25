#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/animation/IAnimated.h"
#include "stage/cameras/CameraState.h"
#include "stage/cameras/TargetGroup.h"

namespace Platform {

class CameraExtension;

// A camera position and what it looks at. The CameraDirector shows the running shot with the highest priority.
class CameraShot final : public Behaviour, public IAnimated {
public:
    enum class Standby { Never, Always, RoundRobin };  // how often a shot is updated while it isn't live

    int priority = 10;
    Standby standby = Standby::RoundRobin;
    CameraLens lens;

    // The camera stays at an offset from this object, in the object's space. The damping is the time in seconds that
    // the camera needs to catch up on each axis. Without an object to follow, the camera is where the shot's own object
    // is.
    Ref<SceneObject> follow;
    Vector3 followOffset{0, 0, -10};
    Vector3 followDamping{1, 1, 1};
    float heading = 0.0f;  // rotation around the followed object, in degrees
    // Makes the camera film along the scene's z axis, in the direction that the followed object faces, without turning
    // with it. The camera moves only by a share of the object's distance from `middle`. If the object faces the other
    // way, `middle` is rotated to that side of the scene.
    struct Rail {
        bool enabled = false;
        Vector3 middle;
        Vector3 share = Vector3::One;
    };
    Rail rail;

    // The object that the camera looks at. Without one, the camera keeps the rotation of the shot's own object.
    Ref<SceneObject> lookAt;
    // How the camera frames a TargetGroup, if it looks at one. It keeps all members in view.
    struct GroupAim {
        float framingSize = 0.8f;       // share of the picture that the group may fill
        float screenY = 0.5f;           // height of the group's middle: 0 at the top, 1 at the bottom
        float minimumDistance = 1.0f;   // smallest distance from the group
        float maximumDistance = 50.0f;  // how far the camera may move back to show the whole group
        float frameDamping = 2.0f;
        float horizontalDamping = 0.5f;
        float verticalDamping = 0.5f;
    };
    GroupAim groupAim;

    const CameraState& State() const { return state; }
    void UpdateState(float aspect, float delta);
    // Makes the next update move the camera to its final position at once, without damping.
    void Snap() { settled = false; }

    // The properties are "fieldOfView" and "heading".
    bool SetAnimated(std::string_view property, float value) override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CameraExtension;

    // Returns the rotation of the space in which offsets and damping apply.
    Quaternion Space() const;
    void Follow(float delta);
    void LookAt(float delta);
    void FrameGroup(const TargetGroup& group, float delta);

    CameraState state;
    std::vector<CameraExtension*> extensions;
    float distanceBack = 0.0f;
    Vector3 followed;  // the camera's position before it moves back to frame a group
    bool settled = false;
};

enum class CameraStage { Body, Aim, Noise, Finalize };

// A behaviour on a shot's object that changes the shot's view after any of the stages.
class CameraExtension : public Behaviour {
public:
    virtual void OnCameraStage(CameraStage stage, CameraState& state, float delta) = 0;

    // A derived class that overrides these functions must call them first.
    void OnEnabled() override;
    void OnDisabled() override;

    CameraShot* Shot() const { return shot.Get(); }

private:
    Ref<CameraShot> shot;
};

}  // namespace Platform
