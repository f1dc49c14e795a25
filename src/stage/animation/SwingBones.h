#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"

namespace Platform {

// Makes hair, ribbons and skirts swing when the character moves. To do so, rotates a bone and its descendants after an
// animation has posed them.
class SwingBones final : public Behaviour {
public:
    Ref<SceneObject> root;     // the first bone that swings; by default, this behaviour's own object
    float stiffness = 120.0f;  // how strongly the bones are pulled back to their animated pose
    float damping = 9.0f;      // how quickly the bones stop swinging
    float gravity = 0.0f;
    float largestAngle = 60.0f;  // how far a bone can swing away from its animated pose, in degrees

    void OnEnabled() override;
    void OnLateFrame() override;
    int Order() const override { return 600; }  // runs after ArmIK has moved the hands

private:
    struct Bone {
        Ref<SceneObject> object;
        Vector3 tip;  // where the bone ends, in the bone's local space
        Quaternion rest, written;
        Vector3 position, velocity;  // the position and velocity of the bone's end, in world space
    };

    void Collect(SceneObject& object);

    std::vector<Bone> bones;  // sorted, so that parents come before their children
    bool settled = false;
};

}  // namespace Platform
