#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"
#include "stage/physics/Collider.h"

namespace Platform {

// Makes a net bulge where an object flies into it, and swing back afterwards. The shader "Net" bends the net, which is
// in the plane of its object's x and y axes.
class Cloth final : public Behaviour {
public:
    // The colliders that can push the net. Disabled ones are ignored.
    std::vector<Ref<Collider>> colliders;
    float give = 0.45f;  // the greatest depth of the bulge, in metres
    float reach = 0.8f;  // the radius of the bulge, in metres

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    int Order() const override { return 910; }  // runs after the ball was moved

private:
    void Press(const Collider& collider);

    Vector3 place;  // x and y: the bulge's position; z: its depth
    float velocity = 0.0f;
    Vector3 before;  // the collider's position in the previous frame
    bool refined = false, hasBefore = false, pressed = false;
};

}  // namespace Platform
