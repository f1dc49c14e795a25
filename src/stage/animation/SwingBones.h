#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"

namespace Platform {

// Lets a bone and those below it lag behind the figure's movements and swing back: hair, ribbons, skirts.
// After the animation has posed the figure.
class SwingBones final : public Behaviour {
public:
    Ref<SceneObject> root;     // the first bone; its own object unless told otherwise
    float stiffness = 120.0f;  // how fast they come back
    float damping = 9.0f;      // how soon they stand still
    float gravity = 0.0f;
    float largestAngle = 60.0f;  // degrees away from the pose

    void OnEnabled() override;
    void OnLateFrame() override;
    int Order() const override { return 600; }  // after the hands have reached their places

private:
    struct Bone {
        Ref<SceneObject> object;
        Vector3 tip;  // of the bone, as the bone sees it
        Quaternion rest, written;
        Vector3 position, velocity;  // of the tip in the world
    };

    void Collect(SceneObject& object);

    std::vector<Bone> bones;  // from the root down
    bool settled = false;
};

}  // namespace Platform
