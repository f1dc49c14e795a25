#pragma once

#include <vector>

#include "platform/scene/SceneObject.h"
#include "stage/physics/Collider.h"

namespace Platform {

// Lets an upright net on its object give way to what flies into it, and swing back. It hangs in the plane of
// its object's x and y axes; its borders stay where they are. The shader "Net" bends it.
class Cloth final : public Behaviour {
public:
    // What can push it, while it runs.
    std::vector<Ref<Collider>> colliders;
    float give = 0.45f;  // how far it can bulge
    float reach = 0.8f;  // how far around a bulge spreads

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    int Order() const override { return 910; }  // when the ball has its place

private:
    void Press(const Collider& collider);

    Vector3 place;  // of the bulge; z tells how deep it is
    float velocity = 0.0f;
    Vector3 before;  // where the latest collider was
    bool refined = false, hasBefore = false, pressed = false;
};

}  // namespace Platform
