#pragma once

#include "platform/scene/SceneObject.h"
#include "stage/animation/IAnimated.h"
#include "stage/cameras/CameraState.h"
#include "stage/cameras/TargetGroup.h"

namespace Platform {

class CameraExtension;

// One way to look at the scene. The shot of the highest priority is live: the CameraDirector takes the camera to it.
class CameraShot final : public Behaviour, public IAnimated {
public:
    enum class Standby { Never, Always, RoundRobin };  // whether it is kept up to date while it is not live

    int priority = 10;
    Standby standby = Standby::RoundRobin;
    CameraLens lens;

    // Where it stands: at an offset in the space of what it follows, which it reaches in some seconds, axis by axis.
    // Without a follow target it stays where its object is.
    Ref<SceneObject> follow;
    Vector3 followOffset{0, 0, -10};
    Vector3 followDamping{1, 1, 1};
    float heading = 0.0f;  // degrees that it has gone round what it follows
    // It films along the scene's z axis, the way that its target faces, and does not turn with it. Of each way that the
    // target goes from a middle, which the target's side of the scene has, it goes a share.
    struct Rail {
        bool enabled = false;
        Vector3 middle;
        Vector3 share = Vector3::One;
    };
    Rail rail;

    // What it looks at. Without one it keeps its object's orientation.
    Ref<SceneObject> lookAt;
    // Of a TargetGroup it keeps every member in view.
    struct GroupAim {
        float framingSize = 0.8f;       // how much of the picture the group may fill
        float screenY = 0.5f;           // where the group's middle is, from the picture's top down
        float minimumDistance = 1.0f;   // it comes no nearer to the group
        float maximumDistance = 50.0f;  // and goes back no further from where it follows
        float frameDamping = 2.0f;
        float horizontalDamping = 0.5f;
        float verticalDamping = 0.5f;
    };
    GroupAim groupAim;

    const CameraState& State() const { return state; }
    void UpdateState(float aspect, float delta);
    // Begins again at its place, without a way there.
    void Snap() { settled = false; }

    // "fieldOfView", "heading".
    bool SetAnimated(std::string_view property, float value) override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CameraExtension;

    // The directions in which offsets count.
    Quaternion Space() const;
    void Follow(float delta);
    void LookAt(float delta);
    void FrameGroup(const TargetGroup& group, float delta);

    CameraState state;
    std::vector<CameraExtension*> extensions;
    float distanceBack = 0.0f;
    Vector3 followed;  // where it stands before it goes back to frame a group
    bool settled = false;
};

enum class CameraStage { Body, Aim, Noise, Finalize };

// A behaviour on a shot's object that changes what the shot sees, after any of its stages.
class CameraExtension : public Behaviour {
public:
    virtual void OnCameraStage(CameraStage stage, CameraState& state, float delta) = 0;

    // A derived class that overrides these calls them first.
    void OnEnabled() override;
    void OnDisabled() override;

    CameraShot* Shot() const { return shot.Get(); }

private:
    Ref<CameraShot> shot;
};

}  // namespace Platform
