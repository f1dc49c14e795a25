#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"

namespace Platform {

// Lets hair, ribbons and skirts lag behind the character's movements and swing back. Moves a bone and its descendants
// after the animation has posed them.
class SwingBones final : public Behaviour {
public:
    Ref<SceneObject> root;     // the first bone; by default this behaviour's own object
    float stiffness = 120.0f;  // how strongly bones are pulled back to their pose
    float damping = 9.0f;      // how quickly the swinging stops
    float gravity = 0.0f;
    float largestAngle = 60.0f;  // in degrees from the animated pose

    void OnEnabled() override;
    void OnLateFrame() override;
    int Order() const override { return 600; }  // after ArmIK has moved the hands

private:
    struct Bone {
        Ref<SceneObject> object;
        Vector3 tip;  // the bone's end, in the bone's local space
        Quaternion rest, written;
        Vector3 position, velocity;  // of the tip, in world space
    };

    void Collect(SceneObject& object);

    std::vector<Bone> bones;  // parents before their children
    bool settled = false;
};

}  // namespace Platform
