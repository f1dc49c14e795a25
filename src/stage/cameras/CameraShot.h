#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/animation/IAnimated.h"
#include "stage/cameras/CameraState.h"
#include "stage/cameras/TargetGroup.h"

namespace Platform {

class CameraExtension;

// A camera shot: where the camera is, and what it looks at. The CameraDirector shows the enabled shot with the highest
// priority.
class CameraShot final : public Behaviour, public IAnimated {
public:
    enum class Standby { Never, Always, RoundRobin };  // how often a shot is updated while it isn't shown

    int priority = 10;
    Standby standby = Standby::RoundRobin;
    CameraLens lens;

    // The object that the camera follows. followOffset is the camera's position relative to this object, in the
    // object's space. followDamping is how many seconds the camera needs to catch up, for each axis. If `follow` is
    // null, the camera is at the position of the shot's own object.
    Ref<SceneObject> follow;
    Vector3 followOffset{0, 0, -10};
    Vector3 followDamping{1, 1, 1};
    float heading = 0.0f;  // turns the camera around the followed object, in degrees
    // Makes the camera look along the scene's z axis instead of turning with the followed object. The camera looks
    // forward or backward, depending on where the object faces. `share` is how much of the object's distance from
    // `middle` the camera follows on each axis: 0 keeps the camera in place, and 1 follows the object all the way. When
    // the camera looks backward, `middle` is rotated to the other side of the scene.
    struct Rail {
        bool enabled = false;
        Vector3 middle;
        Vector3 share = Vector3::One;
    };
    Rail rail;

    // The object that the camera looks at. If this is null, the camera has the rotation of the shot's own object.
    Ref<SceneObject> lookAt;
    // These settings apply if the camera looks at a TargetGroup. The camera keeps all members of the group in view.
    struct GroupAim {
        float framingSize = 0.8f;       // the largest part of the picture that the group can fill, from 0 to 1
        float screenY = 0.5f;           // where the group's middle is: 0 at the top, 1 at the bottom
        float minimumDistance = 1.0f;   // the smallest distance between the camera and the group
        float maximumDistance = 50.0f;  // how far the camera can move back to show the whole group
        float frameDamping = 2.0f;
        float horizontalDamping = 0.5f;
        float verticalDamping = 0.5f;
    };
    GroupAim groupAim;

    const CameraState& State() const { return state; }
    void UpdateState(float aspect, float delta);
    // Makes the next update move the camera to its final position immediately, without damping.
    void Snap() { settled = false; }

    // Animation clips can change the properties "fieldOfView" and "heading".
    bool SetAnimated(std::string_view property, float value) override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CameraExtension;

    // Returns the rotation of the coordinate system that followOffset and followDamping use.
    Quaternion Space() const;
    void Follow(float delta);
    void LookAt(float delta);
    void FrameGroup(const TargetGroup& group, float delta);

    CameraState state;
    std::vector<CameraExtension*> extensions;
    float distanceBack = 0.0f;
    Vector3 followed;  // the camera's position, before it moves back to show a whole group
    bool settled = false;
};

enum class CameraStage { Body, Aim, Noise, Finalize };

// A behaviour that changes the view of the camera shot on the same object. It is called after each stage of the shot's
// update.
class CameraExtension : public Behaviour {
public:
    virtual void OnCameraStage(CameraStage stage, CameraState& state, float delta) = 0;

    // Subclasses that override these functions must call the base class's version first.
    void OnEnabled() override;
    void OnDisabled() override;

    CameraShot* Shot() const { return shot.Get(); }

private:
    Ref<CameraShot> shot;
};

}  // namespace Platform
