#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"
#include "stage/physics/Collider.h"

namespace Platform {

// Makes a net bulge where an object flies into it, and swing back afterwards. The net hangs in the plane of its
// object's x and y axes. The shader "Net" bends it.
class Cloth final : public Behaviour {
public:
    // The colliders that can push the net while they are running.
    std::vector<Ref<Collider>> colliders;
    float give = 0.45f;  // maximum depth of the bulge
    float reach = 0.8f;  // radius of the bulge

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    int Order() const override { return 910; }  // after the ball has been positioned

private:
    void Press(const Collider& collider);

    Vector3 place;  // position of the bulge; z is its depth
    float velocity = 0.0f;
    Vector3 before;  // position of the collider in the previous frame
    bool refined = false, hasBefore = false, pressed = false;
};

}  // namespace Platform
