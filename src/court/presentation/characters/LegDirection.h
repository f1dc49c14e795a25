#pragma once

#include "platform/math/Vector3.h"
#include "platform/scene/Behaviour.h"
#include "platform/scene/Ref.h"

namespace Platform {
class Animator;
}

namespace Gameplay {

// Turns the legs in the running direction while the upper body faces the ball. Belongs to the animator's object, and
// turns the hips after the animator has posed the figure.
class LegDirection final : public Platform::Behaviour {
public:
    void OnCreated() override;
    void OnLateFrame() override;
    int Order() const override { return -999; }

private:
    float WantedTurn(Platform::Vector3 velocity) const;

    Platform::Ref<Platform::Animator> animator;
    Platform::Ref<Platform::SceneObject> hips, spine;
    Platform::Vector3 place;
    float turn = 0.0f;  // of the hips to the right, in degrees
};

}  // namespace Gameplay
